/*
 * Exports the variants of a manufacturer's active profiles as article records in numbered XML
 * files. ExportArtikel sets up an ArticleFiles, AddAllArtikel walks through kinds, profiles and
 * variants and fills it, and Finish saves the last file and commits them all. ArticleFiles moves
 * on to the next file by itself, so the walk need not know where one ends. Errors gather in one
 * Z_Error and are reported at the end.
 */
#include "Sarvelin/usecases/Z_Uc_Art2Mawi.h"

#include "Sarvelin/usecases/Z_Pac_Model_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "host/base/Z_FileName.h"
#include "host/base/Z_SaveFiles.h"
#include "host/data/ObjectCache.h"
#include "host/exchange/Z_XMLDOMDocument.h"

namespace {

// Material management takes articles of all kinds: what profiles don't have is there all the same, but empty.
void AddEmptyTexts(Z_ExchangeItemClass &record, std::initializer_list<QString> names) {
    for (const QString &name : names) record.Add(name, QString{});
}
void AddZeros(Z_ExchangeItemClass &record, std::initializer_list<QString> names) {
    for (const QString &name : names) record.Add(name, 0.0);
}

void CreateProfildaten(Z_ExchangeItemClass &record, const QString &ausfnr, const QString &palette) {
    AddEmptyTexts(record, {u"gruppe"_s});
    record.Add(u"kurzbezeichnung"_s, ausfnr);
    record.Add(u"bezeichnung"_s, palette);
    AddEmptyTexts(record, {u"aussenfarbe"_s, u"innenfarbe"_s, u"grundkoerper"_s});
    AddZeros(record, {u"stangenlaenge2"_s});
    auto &dichtungen = record.AddRecord(u"dichtungen"_s);
    AddEmptyTexts(dichtungen, {u"nummer"_s});
    dichtungen.AddList(u"dichtungsdatenliste"_s);
}

void CreateKanteldaten(Z_ExchangeItemClass &record) {
    AddEmptyTexts(record, {u"holzart"_s});
    AddZeros(record, {u"staerke"_s, u"breite"_s, u"maxlaenge"_s});
}

void CreateRabatteintrag(Z_ExchangeItemClass &record, const Z_Sarvel_Rabattgruppe *gruppe) {
    // Without a discount group both fields are still written, with an empty number and 0 percent.
    record.Add(u"rabattgruppen_nummer"_s, gruppe ? gruppe->GetKurzbez() : QString{});
    record.Add(u"prozent"_s, gruppe ? gruppe->GetProzentsatz() : 0.0);
}

void CreateGlasdaten(Z_ExchangeItemClass &record) {
    AddEmptyTexts(record, {u"kombinierbar"_s, u"ersetzen"_s, u"verlauf"_s, u"strukturseite"_s});
    AddZeros(record, {u"dicke"_s});
    AddZeros(record.AddRecord(u"glasaufbau"_s), {u"scheibe1"_s, u"szr1"_s, u"scheibe2"_s, u"szr2"_s, u"scheibe3"_s});
}

void CreateArtikel(Z_ExchangeItemClass &record, const QString &hersteller, const Z_Sarvel_ProfileAllg &profil,
                   const Z_Sarvel_ProfileAusfuehrung &variante, ObjectCache &objects) {
    record.Add(u"hersteller"_s, hersteller);
    record.Add(u"nummer"_s, profil.GetKurzbez());
    AddEmptyTexts(record, {u"nummer_intern"_s});
    record.Add(u"bezeichnung"_s, profil.GetBezeichnung());
    AddEmptyTexts(record, {u"langbezeichnung"_s});
    record.Add(u"bestellnummer"_s, variante.GetBestellnummer());
    record.Add(u"nrerweiterung"_s, variante.GetNrErweiterung());
    record.Add(u"laenge"_s, variante.GetStangenlaenge());
    record.Add(u"verschnittprozent"_s, variante.GetVerschnitt());
    record.Add(u"einheit"_s, Z_ZSarvelinFormatFactory::GetMengeneinheit(profil.GetMengeneinheit()));
    AddZeros(record, {u"kgjeeinheit"_s});
    record.Add(u"preis"_s, Z_Currency{variante.GetPreis()});

    // The palette is reached through the table entry of the variant. If either is not found, its
    // text is empty and the article is exported all the same.
    const auto *const eintrag = objects.Find<Z_Sarvel_AusfTabelle>(variante.GetAusfuehrung());
    const auto *const palette = eintrag ? objects.Find<Z_Sarvel_AusfPalette>(eintrag->GetAusfProfil()) : nullptr;
    CreateProfildaten(record.AddRecord(u"profildaten"_s),
                      eintrag ? Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(eintrag->GetAusfNr()) : QString{},
                      palette ? palette->GetBezeichnung() : QString{});
    CreateKanteldaten(record.AddRecord(u"kanteldaten"_s));
    CreateRabatteintrag(record.AddRecord(u"rabatteintrag"_s), objects.Find<Z_Sarvel_Rabattgruppe>(variante.GetRabattgruppe()));
    CreateGlasdaten(record.AddRecord(u"glasdaten"_s));
}

// Numbered files of up to a thousand articles. They come all together: while an export can still fail, the files of the
// last one stay.
class ArticleFiles {
public:
    ArticleFiles(const QString &fileName, qint64 number, const QString &isoLanguageCode, const QString &isoWaehrungCode)
        : fileName_{fileName}, number_{number} {
        // Must come first, because it creates the data_ that the next two lines write to.
        Begin();
        data_->Add(u"isolanguagecode"_s, isoLanguageCode);
        data_->Add(u"isowaehrungcode"_s, isoWaehrungCode);
    }

    Z_ExchangeItemClass &AddArtikel() {
        // Checked before adding, so it is article 1001 that opens the next file. The returned
        // record belongs to the current data_ and must be filled before the next call, which may
        // replace it.
        if (IsFull()) Next();
        // The list is created with the first article, so a null articles_ also tells that the file
        // is still empty.
        if (!articles_) articles_ = &data_->AddList(u"rollladendaten"_s);
        return articles_->AddRecord(u"artikel"_s);
    }

    // False, with a report, when the files could not be written.
    bool Finish() {
        // A file with exactly 1000 articles is still unsaved here, because AddArtikel moves on
        // only when another article comes.
        if (IsFull()) Next();
        else if (articles_) SaveExportFile();
        // Commits only when no file reported an error while it was added, so that a partial export
        // does not replace anything.
        if (error_.IsEmpty()) files_.Commit(error_);
        if (!error_.IsEmpty()) ZGetActiveErrorHandler().AddError(error_);
        return error_.IsEmpty();
    }
    qint64 GetNumber() const { return number_; }

private:
    bool IsFull() const { return articles_ && articles_->GetCount() == 1000; }
    void Begin() {
        data_ = std::make_unique<Z_ExchangeItemClass>(u"exportdaten"_s);
        articles_ = nullptr;
    }
    void Next() {
        SaveExportFile();
        // Increased only after saving, since SaveExportFile puts the number into the name.
        ++number_;
        Begin();
    }
    void SaveExportFile() {
        // The number stands in brackets between name and extension, so file 5 of artikel is named
        // artikel(5) before its extension.
        const QString path =
            fileName_.GetDir() + fileName_.GetName() + u'(' + QString::number(number_) + u')' + fileName_.GetExtenstion();
        files_.Add(path, ToXML(*data_).GetText(), error_);
    }

    const Z_FileName fileName_;
    qint64 number_;
    Z_SaveFiles files_;
    Z_Error error_;
    std::unique_ptr<Z_ExchangeItemClass> data_;
    // Null in a file without articles, which is not written.
    Z_ExchangeItemSequence *articles_ = nullptr;
};

// Of all profiles of a manufacturer, with one look-up.
std::unordered_map<Z_ID, Z_Sarvel_ProfileAusfuehrungListe> LoadVarianten(IWorkSpace &workspace, Z_ID hersteller) {
    // The join with the variant table leaves out variants whose entry there is gone, and it
    // supplies the number to sort by. The id decides between equal numbers, which keeps the order
    // the same from run to run.
    const auto all = workspace.LoadObjectsBySql<Z_Sarvel_ProfileAusfuehrung>(
        uR"(SELECT a.* FROM "dbo"."ROLL_PROFILEALLG" AS p, "dbo"."ROLL_PROFILEAUSFUEHRUNG" AS a, "dbo"."ROLL_AUSFTABELLE" AS b
            WHERE p.P01_HERSTELLER=?1 AND a.P02_PROFIL=p.P01_ID AND a.P02_AUSFUEHRUNG=b.AUF_ID ORDER BY b.AUF_AUSFNR, a.P02_ID)"_s,
        {hersteller.ToInt64()});
    std::unordered_map<Z_ID, Z_Sarvel_ProfileAusfuehrungListe> varianten;
    // Appending keeps the order of the query within each profile.
    for (auto &variante : all->TakeAll()) varianten[variante->GetProfil()].AddTail(std::move(variante));
    return varianten;
}

void AddAllArtikel(ArticleFiles &files, const QString &hersteller, IWorkSpace &workspace) {
    const Z_Snapshot snapshot{workspace};
    const auto owner = workspace.LoadObject(OfKurzbez<Z_Sarvell_Hersteller>(hersteller));
    // An unknown manufacturer adds no articles, so no file is put together.
    if (!owner) return;
    const Z_Uc_Profile profile{&workspace};
    ObjectCache objects{workspace};
    // Fetched ahead for the whole manufacturer, so that CreateArtikel finds them in the cache for
    // each variant.
    objects.FindAll(OfHersteller<Z_Sarvel_AusfTabelle>(owner->GetZid()));
    objects.FindAll(OfHersteller<Z_Sarvel_AusfPalette>(owner->GetZid()));
    objects.FindAll(OfHersteller<Z_Sarvel_Rabattgruppe>(owner->GetZid()));
    auto varianten = LoadVarianten(workspace, owner->GetZid());
    for (const auto &profilart : Auswahl::profilart) {
        const auto liste = profile.GetProfilListeSorted(profilart.wert, owner->GetZid(), false);
        for (const Z_Sarvel_ProfileAllg &profil : *liste) {
            // Inactive profiles are not exported, nor are those with an @ in their short name.
            if (profil.GetAktiv() == 0 || profil.GetKurzbez().contains(u'@')) continue;
            // The index operator makes an empty list for a profile without variants, so such a
            // profile just adds nothing. Variants with a bar length of 0 are passed over.
            for (const Z_Sarvel_ProfileAusfuehrung &variante : varianten[profil.GetZid()])
                if (variante.GetStangenlaenge() != 0.0) CreateArtikel(files.AddArtikel(), hersteller, profil, variante, objects);
        }
    }
}

} // namespace

bool Z_Uc_Art2Mawi::ExportArtikel(const QString &hersteller, const QString &fileName, int &currentFileNbr,
                                  const QString &isoLanguageCode, const QString &isoWaehrungCode) const {
    // Leaves currentFileNbr as it was.
    if (fileName.isEmpty()) return false;
    // Widened before adding 1, so that the largest int does not overflow.
    ArticleFiles files{fileName, qint64{currentFileNbr} + 1, isoLanguageCode, isoWaehrungCode};
    AddAllArtikel(files, hersteller, GetWorkSpace());
    const bool written = files.Finish();
    // Tells the caller where to go on. With 4 passed in and 2500 articles, files 5 and 6 take 1000
    // each, file 7 takes 500, and 7 is handed back.
    currentFileNbr = int(files.GetNumber());
    return written;
}
