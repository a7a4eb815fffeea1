// Requests that let the user pick.
#include "ZSarvelinService.h"

#include "choosers/Choosers.h"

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

// Its screens are still to come.
Answer ZSarvelinService::FillChooserData(ServiceContext &) { return nullptr; }
