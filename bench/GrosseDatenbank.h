// More data than the largest users have: each manufacturer with 40 systems and 400 profiles of 20 variants. Made once a
// size and process, straight through the workspace; the short names are the same for every manufacturer.
//
//     GrosseDatenbank &datenbank = GrosseDatenbank::Get(50);
//     datenbank->LoadObject<Z_Sarvel_ProfileAllg>(datenbank.GetProfil());
#pragma once

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Tabellen.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "host/data/Z_WorkSpace.h"

#include <QTemporaryDir>

#include <array>
#include <map>
#include <stdexcept>

// Builds the test data once in the constructor and then hands out the workspace through * and ->.
// The private methods fill one manufacturer after another and pass ids on through hersteller_ and
// profile_, which always describe the manufacturer being filled. Any step that fails throws, so an
// object that exists has been filled completely.
class GrosseDatenbank {
public:
    // Systems are counted for each kind: 10 of each of the four kinds make 40. 400 profiles with
    // 20 variants make 8000 variant rows for one manufacturer, 400000 for 50.
    static constexpr int systemeJeArt = 10, profile = 400, ausfuehrungen = 20;

    static GrosseDatenbank &Get(int hersteller) {
        static std::map<int, GrosseDatenbank> databases;
        // Constructs the database only when this size is not in the map yet. Map entries do not
        // move, so the reference stays valid when other sizes are added. If the constructor
        // throws, no entry remains and the next call tries again.
        return databases.try_emplace(hersteller, hersteller).first->second;
    }

    // In a file of its own, or in this empty database.
    explicit GrosseDatenbank(int hersteller, const QString &database = {}) {
        Z_Error error;
        workspace_ = Z_WorkSpace::Open(database.isEmpty() ? folder_.filePath(u"gross.db"_s) : database, error);
        Check(workspace_ && Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace_));
        // One transaction spans all manufacturers, so the data are committed together or not at
        // all.
        Z_Transaction transaction{*workspace_};
        for (int i = 0; i < hersteller; ++i) {
            AddHersteller(i);
            // The ids have to be taken now, as the next manufacturer overwrites hersteller_ and
            // profile_. With 50 manufacturers this is i = 25, with a single one i = 0.
            if (i == hersteller / 2) {
                mitte_ = hersteller_;
                profil_ = profile_[profile / 2];
            }
        }
        Check(transaction.Commit());
    }

    // It goes with the process, whose connections are closed by then: the workspace has nothing left to close.
    ~GrosseDatenbank() { static_cast<void>(workspace_.release()); }

    Z_WorkSpace &operator*() { return *workspace_; }
    Z_WorkSpace *operator->() { return workspace_.get(); }

    // A manufacturer in the middle, "H25" of 50, and one of its profiles that its systems use, "P200". Its systems are
    // "S0" to "S9" of each kind.
    Z_ID GetHersteller() const { return mitte_; }
    Z_ID GetProfil() const { return profil_; }

private:
    static void Check(bool success) {
        if (!success) throw std::runtime_error{"the database could not be made"};
    }
    // Sets only what the type has: the requires checks drop a line at compile time for types
    // without that member. The manufacturer comes from hersteller_, so that must be set before
    // anything that belongs to it is made.
    template <class T> T New(const QString &kurzbez) const {
        T object;
        if constexpr (requires { object.hersteller; }) object.SetHersteller(hersteller_);
        if constexpr (requires { object.SetAktiv(1); }) object.SetAktiv(1);
        object.SetKurzbez(kurzbez);
        object.SetBezeichnung(u"Bezeichnung von %1"_s.arg(kurzbez));
        if constexpr (requires { object.drucktext; }) object.drucktext.SetText(u"de"_s, object.GetBezeichnung());
        return object;
    }
    // Gives the object a fresh id every time. Callers rely on that: they change a field of the
    // same object and insert it again as another row.
    template <class T> Z_ID Insert(T &object) {
        object.SetZid(Z_ZidFactory::GetNewZid());
        Check(workspace_->Insert(object));
        return object.GetZid();
    }
    template <class T> Z_ID InsertNew(const QString &kurzbez) {
        T object = New<T>(kurzbez);
        return Insert(object);
    }
    // An element of a system, for example one of its boxes.
    static void Describe(auto &element, int nummer) {
        element.nummer = nummer;
        element.kurzbez = u"E%1"_s.arg(nummer);
        element.bezeichnung = u"Element %1"_s.arg(nummer);
        element.drucktext.SetText(u"de"_s, element.bezeichnung);
        if constexpr (requires { element.aktiv; }) element.aktiv = 1;
    }
    // The profiles take turns; every system uses the one in the middle.
    Z_ID NextProfil() { return profile_[next_++ % 4 ? next_ * 7 % profile : profile / 2]; }

    // The order matters: the manufacturer's id goes into all that follows, and the systems draw on
    // the profiles that AddProfile has put into profile_.
    void AddHersteller(int nummer) {
        hersteller_ = InsertNew<Z_Sarvell_Hersteller>(u"H%1"_s.arg(nummer));
        AddProfile();
        for (int i = 0; i < systemeJeArt; ++i) AddSysteme(u"S%1"_s.arg(i));
    }

    void AddProfile() {
        const Z_ID rabattgruppe = InsertNew<Z_Sarvel_Rabattgruppe>(u"A"_s);
        const Z_ID gruppe = InsertNew<Z_Sarvel_AusfGruppe>(u"STANDARD"_s);
        // First by kind, then by number: the ids of the entries, which the variants further down
        // refer to.
        std::array<std::array<Z_ID, ausfuehrungen>, std::size(Ausfuehrungsart::nehmer)> eintraege;
        for (int i = 0; i < ausfuehrungen; ++i) {
            Z_Sarvel_AusfTabelle eintrag;
            eintrag.SetHersteller(hersteller_);
            // Padded to four digits, from 0001 to 0020.
            eintrag.SetAusfNr(u"%1"_s.arg(i + 1, 4, 10, QChar{u'0'}));
            eintrag.SetAusfGruppe(gruppe);
            eintrag.SetAusfProfil(InsertNew<Z_Sarvel_AusfPalette>(u"FARBE%1"_s.arg(i)));
            // The same entry is stored once for each kind, so the kinds share number, group and
            // palette but have rows of their own.
            for (size_t kennung = 0; kennung < eintraege.size(); ++kennung) {
                eintrag.SetKennung(int(kennung));
                eintraege[kennung][size_t(i)] = Insert(eintrag);
            }
        }
        for (int i = 0; i < profile; ++i) {
            // The profiles go through the kinds in turn. Kind of profile and colour code come from
            // the same element of nehmer, and its index also picks the entries, so that the
            // variants fit their profile.
            const size_t kennung = size_t(i) % eintraege.size();
            auto profil = New<Z_Sarvel_ProfileAllg>(u"P%1"_s.arg(i));
            profil.SetProfilart(Ausfuehrungsart::nehmer[kennung].profilart);
            profil.SetFarbkennzeichen(Ausfuehrungsart::nehmer[kennung].farbkennzeichen);
            profile_[size_t(i)] = Insert(profil);

            Z_Sarvel_ProfileAusfuehrung ausfuehrung;
            ausfuehrung.SetHersteller(hersteller_);
            ausfuehrung.SetProfil(profil.GetZid());
            ausfuehrung.SetAusfArt(int(kennung));
            ausfuehrung.SetRabattgruppe(rabattgruppe);
            ausfuehrung.SetPreis(7.9);
            for (const Z_ID eintrag : eintraege[kennung]) {
                ausfuehrung.SetAusfuehrung(eintrag);
                Insert(ausfuehrung);
            }
        }
    }

    // One system of each of the four kinds, under the same short name. A call uses 5 * (5 + 5 + 1)
    // + 3 = 58 profiles, more than the four in a row that are sure to include the middle one.
    void AddSysteme(const QString &kurzbez) {
        auto panzersystem = New<Z_Sarvel_PanzerSystem>(kurzbez);
        auto kastensystem = New<Z_Sarvel_KastenSystem>(kurzbez);
        auto bediensystem = New<Z_Sarvel_BedienSystem>(kurzbez);
        auto system = New<Z_Sarvel_RollladenSystem>(kurzbez);
        for (int i = 0; i < 5; ++i) {
            // The three references point into three different lists and are fetched anew each time
            // round, so no later AddNew on the same list comes between.
            Z_Panzer &panzer = *panzersystem.GetPanzerListe().AddNew();
            Z_Kasten &kasten = *kastensystem.GetKastenListe().AddNew();
            Z_Bedienung &bedienung = *bediensystem.GetBedienungListe().AddNew();
            Describe(panzer, i);
            Describe(kasten, i);
            Describe(bedienung, i);
            Describe(*system.GetAnschlussObenListe().AddNew(), i);
            Describe(*system.GetAnschlussUntenListe().AddNew(), i);
            for (int j = 0; j < 5; ++j) {
                panzer.panzerprofilliste.AddNew()->profil = NextProfil();
                kasten.kastenprofilliste.AddNew()->profil = NextProfil();
            }
            bedienung.kastenprofil = NextProfil();
        }
        Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
        daten.materialbezug = Z_FuehrungsDaten::Profile;
        for (Z_FuehrungsSeite *const seite : {&daten.aussenbereich, &daten.pfostenbereich.links, &daten.pfostenbereich.rechts})
            seite->fuehrungsleiste.id = NextProfil();
        // The three parts are inserted first, because the system stores their new ids; it is
        // inserted last itself.
        system.GetKastenSystemListe().AddNew()->system = Insert(kastensystem);
        system.GetPanzerSystemListe().AddNew()->system = Insert(panzersystem);
        system.GetBedienSystemListe().AddNew()->system = Insert(bediensystem);
        Insert(system);
    }

    // Declared before the workspace: if the constructor throws, members go in reverse order and
    // the workspace is destroyed before the folder with its file.
    QTemporaryDir folder_;
    std::unique_ptr<Z_WorkSpace> workspace_;
    Z_ID hersteller_, mitte_, profil_;
    std::array<Z_ID, profile> profile_;
    // Runs on through all manufacturers and is not reset, so their systems need not use the same
    // places in profile_.
    size_t next_ = 0;
};
