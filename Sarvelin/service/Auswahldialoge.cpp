// Requests that let the user pick.
#include "ZSarvelinService.h"

#include "choosers/Choosers.h"
#include "choosers/Z_Pac_ChooseExtern.h"
#include "model/Z_Sarvel_RollladenSystem.h"

#include <QScopedValueRollback>

Answer ZSarvelinService::FillChooserHersteller(ServiceContext &context) {
    constexpr int none = -1;
    if (context.Arg(u"listenart", none) == none) return nullptr;
    Z_Pac_ChooserHersteller chooser{Z_PacRunAsDlg{u"ROLL_HERSTELLER"_s}, nullptr};
    const bool accepted = chooser.Start();
    Answer answer = CreateAnswer();
    answer->Add(u"call_return"_s, accepted);
    answer->Add(u"return"_s, true);
    if (!accepted) return answer;
    auto &auswahl = answer->AddRecord(u"auswahl"_s);
    auswahl.Add(u"kurzbez"_s, chooser.GetSelectedKurzbez());
    auswahl.Add(u"bezeichnung"_s, chooser.GetSelectedBezeichnung());
    return answer;
}

Answer ZSarvelinService::FillChooserData(ServiceContext &context) {
    constexpr int none = -1, rollladensysteme = 13;
    const int listenart = context.Arg(u"listenart", none);
    if (listenart == none) return nullptr;
    const auto answerWith = [](bool called, bool returned) {
        Answer answer = CreateAnswer();
        answer->Add(u"call_return"_s, called);
        answer->Add(u"return"_s, returned);
        return answer;
    };
    // The model holds the choice of one dialog at a time. Dialogs run on one thread.
    static bool isOpen = false;
    if (isOpen) return answerWith(false, false);
    const QScopedValueRollback open{isOpen, true};
    try {
        Z_Pac_Model_ChooserExtern &model = *UseCase<Z_Uc_ChooserExtern>()->GetModel();
        model.Open(listenart, context.Arg(u"hersteller"), context.Arg(u"system"), context.Arg(u"multiselection", false),
                   context.Arg(u"only_aktiv", false));
        if (!Z_Pac_ChooseExtern_PacBasis{Z_PacRunAsDlg{model.GetCaption()}, nullptr}.Start()) return answerWith(false, true);

        Answer answer = answerWith(true, true);
        if (model.GetSelectedKeys().isEmpty()) return answer;
        auto &liste = answer->AddList(u"liste_auswahl"_s);
        for (const QString &kurzbez : model.GetSelectedKeys()) {
            auto &auswahl = liste.AddRecord(u"auswahl"_s);
            auswahl.Add(u"kurzbez"_s, kurzbez);
            QString bezeichnung;
            model.GetBezeichnungMap().Lookup(kurzbez, bezeichnung);
            auswahl.Add(u"bezeichnung"_s, bezeichnung);
            X_Blob drucktext = Z_MultiLanguageText{}.ToXBlob();
            model.GetDrucktextMap().Lookup(kurzbez, drucktext);
            auswahl.Add(u"drucktext"_s, drucktext);
            if (listenart != rollladensysteme) continue;
            // Of the manufacturer that the user has chosen.
            Z_Sarvell_Hersteller key;
            key.SetKurzbez(model.GetHersteller());
            const auto *hersteller = context.Find(key);
            if (!hersteller) hersteller = context.GetErsatzhersteller();
            Z_Sarvel_RollladenSystem gesucht;
            gesucht.SetKurzbez(kurzbez);
            if (hersteller) gesucht.SetHersteller(hersteller->GetZid());
            const auto *const found = hersteller ? context.Find(gesucht) : nullptr;
            const Z_Sarvel_RollladenSystem system = found ? *found : Z_Sarvel_RollladenSystem{};
            auswahl.Add(u"profilgruppe"_s, system.GetProfilgruppe());
            auswahl.Add(u"serie"_s, system.GetSerie());
            auswahl.Add(u"materialbezug"_s, system.GetMaterialbezug());
        }
        return answer;
    } catch (...) {
        ZReportException();
        return answerWith(false, false);
    }
}
