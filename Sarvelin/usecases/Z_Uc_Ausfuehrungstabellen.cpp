/*
 * Finds and creates the entries of a manufacturer's variant tables. Creating an ordinary entry for
 * one of the profile tables also gives the matching profiles a variant of it, which Z_Uc_Profile
 * inserts. The colour-neutral entries take the same path through Create but get no variants there.
 */
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

#include "Sarvelin/usecases/Z_Uc_Profile.h"

#include "Sarvelin/model/Ausfuehrungsart.h"

Z_Sarvel_AusfTabelle Z_Uc_Ausfuehrungstabellen::Key(Z_ID hersteller, int kennung) {
    auto key = OfHersteller<Z_Sarvel_AusfTabelle>(hersteller);
    key.SetKennung(kennung);
    return key;
}

Z_Sarvel_AusfTabelle Z_Uc_Ausfuehrungstabellen::Key(Z_ID hersteller, int kennung, const QString &ausfnr) {
    Z_Sarvel_AusfTabelle key = Key(hersteller, kennung);
    key.SetAusfNr(ausfnr);
    return key;
}

std::unique_ptr<Z_Sarvel_AusfTabelleListe> Z_Uc_Ausfuehrungstabellen::GetAusfTabelleListe(Z_ID hersteller, int kennung,
                                                                                          int farbneutral) const {
    auto liste = LoadListe(Key(hersteller, kennung));
    // An entry that does not say it is an ordinary one.
    liste->RemoveIf([&](const Z_Sarvel_AusfTabelle &eintrag) { return eintrag.GetKennungFarbneutral() != farbneutral; });
    return liste;
}

bool Z_Uc_Ausfuehrungstabellen::IsTaken(const Z_Sarvel_AusfTabelle &eintrag) {
    using namespace Ausfuehrungsart;
    return eintrag.GetKennungFarbneutral() != 1 && eintrag.GetKennung() >= Rollladenprofile &&
           eintrag.GetKennung() <= Zusatzprofile;
}

bool Z_Uc_Ausfuehrungstabellen::Create(const Z_Sarvel_AusfTabelle &pattern, Z_ID &id) {
    // Commit is reached only when the entry and its variants have been stored. The variants come
    // second because they need the new id.
    Z_Transaction transaction{GetWorkSpace()};
    return transaction && EntityUseCase::Create(pattern, id) &&
           (!IsTaken(pattern) || CreateProfilAusfuehrungen(pattern.GetHersteller(), id, pattern.GetKennung())) &&
           transaction.Commit();
}

bool Z_Uc_Ausfuehrungstabellen::CreateProfilAusfuehrungen(Z_ID hersteller, Z_ID id, int kennung) {
    using namespace Ausfuehrungsart;
    // The number is an index into nehmer, so one outside the range has to be turned away before
    // the lookup.
    if (kennung < Rollladenprofile || kennung > Zusatzprofile) return false;
    const auto [profilart, farbkennzeichen] = nehmer[kennung];
    return UseCase<Z_Uc_Profile>()->AddAusfuehrungToProfile(hersteller, id, profilart, farbkennzeichen, kennung);
}

bool Z_Uc_Ausfuehrungstabellen::CreateFarbneutraleAusfTabellen(Z_ID hersteller, Z_ID palette) {
    using namespace Ausfuehrungsart;
    Z_Transaction transaction{GetWorkSpace()};
    if (!transaction) return false;
    for (const int kennung : {Kastenprofile, Panzerprofile, Zusatzprofile, Verstaerkungsprofile}) {
        Z_Sarvel_AusfTabelle eintrag = Key(hersteller, kennung);
        eintrag.SetKennungFarbneutral(1);
        if (Load(eintrag)) continue;
        // Number and palette are set only after the search, so that they do not narrow it: a
        // colour-neutral entry with another number or palette counts as present.
        eintrag.SetAusfNr(u"0000"_s);
        eintrag.SetAusfProfil(palette);
        if (Z_ID id; !Create(eintrag, id)) return false;
    }
    return transaction.Commit();
}
