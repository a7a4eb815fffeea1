// Requests that let the user pick.
#include "Sarvelin/service/ZSarvelinService.h"

#include "Sarvelin/choosers/Choosers.h"
#include "Sarvelin/choosers/Z_Pac_ChooseExtern.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "host/base/Z_Resource.h"
#include "host/screen/Z_UserScript.h"

#include <QScopedValueRollback>

namespace {

// Screens are made where the models that they watch live, whoever asks for them. The models hold the choice of one dialog at a
// time. What fails is reported, and both flags say so.
Answer LetUserChoose(const std::function<Answer()> &choose) {
    try {
        // Thrown inside the try block, so that a missing screen takes the same way as any other
        // failure: it is reported and answered with two false flags.
        if (!ZHasScreen()) throw std::runtime_error{ZGetText(u"ZST_MSG_KEIN_BILDSCHIRM"_s).toStdString()};
        Answer answer;
        // The lambda writes to a local by reference and the answer is read right after, so this
        // relies on the call coming back only when the lambda has run.
        ZOnScreenThread([&] {
            // Both choosers share this one flag, as the static belongs to the lambda and not to a
            // caller. It needs no lock as long as it is touched on the screen thread only. A
            // request that comes in while a dialog is open is turned away at once instead of
            // waiting.
            static bool isOpen = false;
            if (isOpen) return void(answer = AnswerWith(false, false));
            // Resets the flag when choose throws, too; otherwise one failed dialog would block all
            // later ones.
            const QScopedValueRollback open{isOpen, true};
            answer = choose();
        });
        return answer;
    } catch (...) {
        ZReportException();
        return AnswerWith(false, false);
    }
}

} // namespace

Answer ZSarvelinService::FillChooserHersteller(ServiceContext &context) {
    constexpr int none = -1;
    // The argument only has to be there; its value plays no part in this dialog.
    if (context.Arg(u"listenart", none) == none) return nullptr;
    return LetUserChoose([] {
        Z_Pac_ChooserHersteller chooser{Z_PacRunAsDlg{u"ROLL_HERSTELLER"_s}, nullptr};
        // The first flag tells whether there is a choice, the second whether the dialog ran
        // without failure. A dialog that ends without one is therefore false and true, and a
        // failure is false twice.
        if (!chooser.Start()) return AnswerWith(false, true);
        Answer answer = AnswerWith(true, true);
        auto &auswahl = answer->AddRecord(u"auswahl"_s);
        auswahl.Add(u"kurzbez"_s, chooser.GetSelectedKurzbez());
        auswahl.Add(u"bezeichnung"_s, chooser.GetSelectedBezeichnung());
        return answer;
    });
}

Answer ZSarvelinService::FillChooserData(ServiceContext &context) {
    constexpr int none = -1, rollladensysteme = 13;
    const int listenart = context.Arg(u"listenart", none);
    if (listenart == none) return nullptr;
    return LetUserChoose([&] {
        Z_Pac_Model_ChooserExtern &model = *UseCase<Z_Uc_ChooserExtern>()->GetModel();
        // The dialog is not given the model, so the model has to be opened with the request's
        // arguments before the caption is read and the dialog starts.
        model.Open(listenart, context.Arg(u"hersteller"), context.Arg(u"system"), context.Arg(u"multiselection", false),
                   context.Arg(u"only_aktiv", false));
        const QString caption = model.GetCaption().isEmpty() ? u"ROLL_STAMMDATEN_ROLLLADEN"_s : model.GetCaption();
        if (!Z_Pac_ChooseExtern_PacBasis{Z_PacRunAsDlg{caption}, nullptr}.Start()) return AnswerWith(false, true);

        Answer answer = AnswerWith(true, true);
        // A dialog that was confirmed with nothing selected still counts as a choice: both flags
        // are true, but the list is absent rather than empty.
        if (model.GetSelectedKeys().isEmpty()) return answer;
        auto &liste = answer->AddList(u"liste_auswahl"_s);
        for (const QString &kurzbez : model.GetSelectedKeys()) {
            auto &auswahl = liste.AddRecord(u"auswahl"_s);
            auswahl.Add(u"kurzbez"_s, kurzbez);
            auswahl.Add(u"bezeichnung"_s, model.GetBezeichnungMap().value(kurzbez));
            // A key without a print text gets the blob of an empty text, so the field has the same
            // form in each record.
            auswahl.Add(u"drucktext"_s, model.GetDrucktextMap().value(kurzbez, Z_MultiLanguageText{}.ToXBlob()));
            // Only list 13 goes on to the three system fields; records of other lists end here.
            if (listenart != rollladensysteme) continue;
            // Of the manufacturer that the user has chosen.
            const auto *const hersteller = context.FindHersteller(model.GetHersteller());
            // The short name alone is not searched for: without the manufacturer the lookup is
            // skipped, as it could hit a system of somebody else. The fields then come from a
            // default-made system and are still present.
            auto gesucht = OfKurzbez<Z_Sarvel_RollladenSystem>(kurzbez);
            if (hersteller) gesucht.SetHersteller(hersteller->GetZid());
            const auto *const found = hersteller ? context.Find(gesucht) : nullptr;
            const Z_Sarvel_RollladenSystem system = found ? *found : Z_Sarvel_RollladenSystem{};
            auswahl.Add(u"profilgruppe"_s, system.GetProfilgruppe());
            auswahl.Add(u"serie"_s, system.GetSerie());
            auswahl.Add(u"materialbezug"_s, system.GetMaterialbezug());
        }
        return answer;
    });
}
