// How requests name a profile or a variant, and what the answers say of them.
#pragma once

#include "Answer.h"

#include "frame/Z_ZSarvelinFormatFactory.h"
#include "model/Z_Sarvel_AusfPalette.h"
#include "model/Z_Sarvel_AusfTabelle.h"
#include "model/Z_Sarvel_ProfileAllg.h"

// The manufacturer's profile of that kind and short name, or null.
inline const Z_Sarvel_ProfileAllg *FindProfil(int profilart, const QString &kurzbez, ServiceContext &context) {
    const auto *const hersteller = context.GetHersteller();
    if (!hersteller) return nullptr;
    Z_Sarvel_ProfileAllg key;
    key.SetHersteller(hersteller->GetZid());
    key.SetProfilart(profilart);
    key.SetKurzbez(kurzbez);
    return context.Find(key);
}

// The entry of one of the manufacturer's variant tables, or null. The number is compared as it stands.
inline const Z_Sarvel_AusfTabelle *FindAusfuehrung(const Z_Sarvell_Hersteller *hersteller, int tabelle, const QString &ausfnr,
                                                   ServiceContext &context) {
    if (!hersteller) return nullptr;
    Z_Sarvel_AusfTabelle key;
    key.SetHersteller(hersteller->GetZid());
    key.SetKennung(tabelle);
    key.SetAusfNr(ausfnr);
    return context.Find(key);
}

inline const Z_Sarvel_AusfPalette *FindPalette(const Z_Sarvel_AusfTabelle *ausfuehrung, ServiceContext &context) {
    return ausfuehrung ? context.Find<Z_Sarvel_AusfPalette>(ausfuehrung->GetAusfProfil()) : nullptr;
}

namespace Fields {

inline constexpr Field mengeneinheit{
    u"mengeneinheit", [](const Z_Sarvel_ProfileAllg &profil) { return Z_ZSarvelinFormatFactory::GetMengeneinheit(profil.GetMengeneinheit()); }};
inline constexpr Field gewicht{u"gewicht", &Z_Sarvel_ProfileAllg::gewicht};

} // namespace Fields
