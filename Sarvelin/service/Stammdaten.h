// How requests name a profile or a variant, and what the answers say of them.
#pragma once

#include "Sarvelin/service/Answer.h"

#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

// Each of them null when the manufacturer has none such. The variant's number is compared as it stands.
inline const Z_Sarvel_ProfileAllg *FindProfil(int profilart, const QString &kurzbez, ServiceContext &context) {
    return context.FindOwn(Z_Uc_Profile::Key(kurzbez, profilart, {}));
}
inline const Z_Sarvel_AusfTabelle *FindAusfuehrung(int tabelle, const QString &ausfnr, ServiceContext &context) {
    return context.FindOwn(Z_Uc_Ausfuehrungstabellen::Key({}, tabelle, ausfnr));
}

inline const Z_Sarvel_AusfPalette *FindPalette(const Z_Sarvel_AusfTabelle *ausfuehrung, ServiceContext &context) {
    return ausfuehrung ? context.Find<Z_Sarvel_AusfPalette>(ausfuehrung->GetAusfProfil()) : nullptr;
}

namespace Fields {

inline constexpr Field mengeneinheit{u"mengeneinheit", [](const Z_Sarvel_ProfileAllg &profil) {
                                         return Z_ZSarvelinFormatFactory::GetMengeneinheit(profil.GetMengeneinheit());
                                     }};
inline constexpr Field gewicht{u"gewicht", &Z_Sarvel_ProfileAllg::gewicht};

} // namespace Fields
