/*
 * Takes the languages, the variant number and the manufacturer from the settings and the request's
 * arguments.
 */
#include "Sarvelin/service/ServiceContext.h"

#include "Sarvelin/usecases/Z_Pac_Model_Ausfuehrungstabellen.h"
#include "host/module/Z_Settings.h"

// Arg reads arguments_, so arguments_ must stay declared before sprache2_: members are initialised
// in the order of their declaration.
ServiceContext::ServiceContext(IWorkSpace &workspace, const Z_ExchangeItemClass &arguments)
    : ObjectCache{workspace},
      arguments_{arguments},
      sprache_{ZGetSettings().GetSystemSetting().GetLanguageKey()},
      sprache2_{Arg(u"sprache")} {}

QString ServiceContext::ArgAusfNr() const {
    const auto *const value = arguments_.GetItemValueNotNull(u"ausfnr");
    return value ? Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(value->GetStringValue()) : QString{};
}

const Z_Sarvell_Hersteller *ServiceContext::FindHersteller(const QString &kurzbez) {
    const auto *const named = Find(OfKurzbez<Z_Sarvell_Hersteller>(kurzbez));
    return named ? named : GetErsatzhersteller();
}
