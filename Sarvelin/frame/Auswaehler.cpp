/*
 * Turns the module's questions into exchange records, sends them to a neighbouring module and
 * unpacks the answer. All requests pass through the first Ask, which finds the neighbour's
 * provider and gives null when there is none or it throws. The classes above it differ in the
 * record they build and in what they demand of the answer: some are content that one came, others
 * need a certain field or flag in it. Values are read straight into the caller's variables, unless
 * a choice has to be checked first.
 */
#include "Sarvelin/frame/Auswaehler.h"

#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_VeskApplication.h"

namespace {

// Keys under which the neighbours' providers are looked up. The profile modules are not among
// them: each ProfilAuswaehler carries its own in module_.
const QString clientData = u"ZCS32"_s, articles = u"DEMBO"_s, drawings = u"PLANIX"_s, shortNames = u"HubrexServer32"_s;

// The first short name of the answer's list; the answer's flag tells whether the request was met.
bool TakeKurzbez(const Z_ExchangeItemClass *answer, QString &kurzbez) {
    // An answer without the flag counts as a refusal. An empty list does not: the result is true
    // and kurzbez stays as it was, which is how ChooseKurzbez can meet an empty preset.
    bool met = false;
    if (!answer || !answer->Read(u"call_return", met) || !met) return false;
    if (const auto list = answer->GetRecords(u"LISTE"); !list.empty()) list.front()->Read(u"KURZBEZ", kurzbez);
    return true;
}

} // namespace

// Null comes about in several ways, and not all leave a trace in error: without start-up
// information nothing is added, while a missing provider or an exception adds the reason. When the
// provider itself returns null, error holds only what the provider put there.
std::unique_ptr<Z_ExchangeItemClass> Ask(const QString &neighbour, const QString &request, const Z_ExchangeItemClass &arguments,
                                         Z_Error *error) {
    if (!ZGetVeskApplication().GetVeskStartUpInfo()) return nullptr;
    QString reason = u"no ServerEntry for module \"%1\" available"_s.arg(neighbour);
    if (auto *const provider = Z_ServiceController::GetForeignServiceProvider(neighbour)) {
        try {
            return provider->FillExchangeContainer(request, arguments, error);
        } catch (...) {
            // No exception leaves this function; its report replaces the text about the missing
            // entry.
            reason = ZReportException(neighbour);
        }
    }
    if (error) error->AddTailDetailError(reason);
    return nullptr;
}

std::unique_ptr<Z_ExchangeItemClass> Ask(const QString &neighbour, const QString &request, const QString &recordName,
                                         std::initializer_list<Z_ExchangeValue> values, Z_Error *error) {
    Z_ExchangeItemClass arguments{recordName};
    // The elements of an initializer list are const and can't be moved from, so each is copied
    // into an object that the record then owns.
    for (const auto &value : values) arguments.AddItem(std::make_unique<Z_ExchangeValue>(value));
    return Ask(neighbour, request, arguments, error);
}

std::unique_ptr<Z_ExchangeItemClass> ProfilAuswaehler::AskForProfil(const QString &request, const QString &recordName,
                                                                    const QString &profilgruppe, const QString &profilnummer,
                                                                    Z_Error *error) const {
    return Ask(module_, request, recordName, {{u"Profilgruppe"_s, profilgruppe}, {u"Profilnummer"_s, profilnummer}}, error);
}

bool ProfilAuswaehler::CheckProfil(const QString &profilgruppe, const QString &profilnummer, Z_Error *error) const {
    // No answer, an answer without the field and a plain no all end in false.
    const auto answer = AskForProfil(u"$CHECK_PROFIL"_s, u"Pruefen"_s, profilgruppe, profilnummer, error);
    bool exists = false;
    return answer && answer->Read(u"return", exists) && exists;
}

QString ProfilAuswaehler::GetProfilBezeichnung(const QString &profilgruppe, const QString &profilnummer) const {
    // Without an answer, or without the name in it, the result is an empty string.
    const auto answer = AskForProfil(u"$PROFILBEZEICHNUNG"_s, u"Werte"_s, profilgruppe, profilnummer);
    QString bezeichnung;
    if (answer) answer->Read(u"Langbezeichnung", bezeichnung);
    return bezeichnung;
}

bool ProfilAuswaehler::GetProfilDaten(const QString &profilgruppe, const QString &profilnummer, QString &langbezeichnung,
                                      double &innenbreite, double &profilstaerke, int &mengeneinheit) const {
    // True says only that an answer came, not that all four values were in it.
    const auto answer = AskForProfil(u"$PROFILDATEN_FOR_ROLLADEN"_s, u"Werte"_s, profilgruppe, profilnummer);
    if (!answer) return false;
    answer->Read(u"Langbezeichnung", langbezeichnung);
    answer->Read(u"Innenbreite", innenbreite);
    answer->Read(u"Profilstaerke", profilstaerke);
    answer->Read(u"Mengeneinheit", mengeneinheit);
    return true;
}

bool ProfilAuswaehler::ChooseProfilgruppe(QString &kurzbezeichnung) const {
    const auto answer =
        Ask(module_, u"PROFILGRUPPE"_s, u"ChooserPreisfindung"_s, {{u"MaterialArt"_s, QString{}}, {u"Multiselect"_s, false}});
    // An answer alone is not a choice: it has to contain the short name.
    return answer && answer->Read(u"Kurzbezeichnung", kurzbezeichnung);
}

bool ProfilAuswaehler::ChooseSerie(const QString &profilgruppe, QString &kurzbezeichnung) const {
    const auto answer = Ask(module_, u"SERIE"_s, u"ChooserPreisfindung"_s,
                            {{u"Profilgruppe"_s, profilgruppe}, {u"MaterialArt"_s, QString{}}, {u"Multiselect"_s, false}});
    return answer && answer->Read(u"Kurzbezeichnung", kurzbezeichnung);
}

bool ProfilAuswaehler::ChooseProfil(const QString &profilart, const QString &profilgruppe, QString &kurzbezeichnung,
                                    QString &langbezeichnung) const {
    const auto answer = Ask(module_, u"PROFILE_NEUPRF"_s, u"ChooserPreisfindung"_s,
                            {{u"Profilgruppe"_s, profilgruppe}, {u"Profilart"_s, profilart}, {u"Multiselect"_s, false}});
    if (!answer) return false;
    answer->Read(u"Langbezeichnung", langbezeichnung);
    // The short name decides the result; a missing long name does not spoil the choice.
    return answer->Read(u"Kurzbezeichnung", kurzbezeichnung);
}

// Any number but 1 and 2, such as 0 or 3, gives null, so the result needs a test before use.
const ProfilAuswaehler *GetProfilAuswaehler(int materialbezug) {
    if (materialbezug == 1) return Z_ZSarvelin_AuswaehlerPlomerPlus::Instance();
    if (materialbezug == 2) return Z_ZSarvelin_AuswaehlerTorvikstoff::Instance();
    return nullptr;
}

bool Z_Sarvelin_AuswaehlerZBS::ChooseBasisartikelTeil(QString &key) const {
    const auto answer =
        Ask(articles, u"ZBS_CHOOSE_BASISARTIKEL_TEIL"_s, u"basisartikel_request"_s, {{u"artikelart"_s, u"Artikelteil"_s}});
    return answer && answer->Read(u"key", key);
}

bool Z_Sarvelin_AuswaehlerZBS::FillBasisartikel(const QString &key, QString &kurzbezeichnung, Z_Currency &ekpreis,
                                                double &verschnittsatz, Z_Error *error) const {
    const auto answer = Ask(articles, u"$ZBS_FILL_BASISARTIKEL_FT_STANDARD"_s, u"basisartikel_request"_s,
                            {{u"key"_s, key}, {u"noerror"_s, true}}, error);
    if (!answer) return false;
    answer->Read(u"kurzbezeichnung", kurzbezeichnung);
    answer->Read(u"ekpreis", ekpreis);
    answer->Read(u"verschnittsatz", verschnittsatz);
    return true;
}

bool Z_Sarvelin_AuswaehlerZBS::GetMandantenDaten(QString &isoLanguage, QString &language, QStringList &keys,
                                                 QStringList &names) const {
    const auto answer = Ask(clientData, u"#$GRIVA_GET_MANDATENDATEN"_s, u"service_data"_s);
    if (!answer) return false;
    const auto *const region = answer->GetRecord(u"regionalschema");
    // The region is optional: without it, or without its language, both language values stay and
    // the data languages are still read.
    if (region && region->Read(u"isolanguage", isoLanguage)) language = isoLanguage;
    // Both lists grow together or not at all, which keeps their places equal. An entry without a
    // key is skipped, and one without a name takes its key: from de/Deutsch, a nameless fr and a
    // keyless entry come the keys de, fr and the names Deutsch, fr. What the lists held before
    // stays in front.
    for (const auto *entry : answer->GetRecords(u"datensprachen")) {
        QString key;
        if (!entry->Read(u"key", key)) continue;
        QString name = key;
        entry->Read(u"name", name);
        keys << key;
        names << name;
    }
    return true;
}

bool Z_ZSarvelin_AuswaehlerMolrix::SelectSkizze(const QStringList &folders, QString &drawingKey) const {
    // Ask makes the same test, but here the user's name is needed earlier, for the arguments.
    const auto *const info = ZGetVeskApplication().GetVeskStartUpInfo();
    if (!info) return false;
    Z_ExchangeItemClass arguments{u"IParams"_s};
    arguments.Add(u"Version"_s, qint16{1});
    arguments.Add(u"UserName"_s, info->GetBenutzerKennung());
    auto &list = arguments.AddList(u"FolderSelList"_s);
    for (const QString &folder : folders) list.AddItem(std::make_unique<Z_ExchangeValue>(u"Folder"_s, folder));

    const auto answer = Ask(drawings, u"CadSelectDrw_XML7X"_s, arguments);
    if (!answer) return false;
    // Read into locals first, so that drawingKey changes only once the choice has been accepted.
    QString type, key;
    answer->Read(u"MolrixDT", type);
    answer->Read(u"DrwKey", key);
    // "-" is a cancelled choice; a choice without a key would empty the caller's.
    if (type == u"-" || key.isEmpty()) return false;
    drawingKey = key;
    return true;
}

bool Z_Sarvelin_AuswaehlerHubrex::GetVorgabe(QString &vorgabe) const {
    // The temporary answer lives until the end of the whole expression, so the bare pointer holds
    // throughout the call.
    return TakeKurzbez(Ask(shortNames, u"H0"_s, u"Request"_s).get(), vorgabe);
}

bool Z_Sarvelin_AuswaehlerHubrex::ChooseKurzbez(QString &kurzbez) const {
    QString vorgabe;
    // Two requests in a row: if the preset's is not met, the choice is not offered at all. If it
    // is met but brings no name, the choice starts without "pg".
    if (!GetVorgabe(vorgabe)) return false;
    Z_ExchangeItemClass arguments{u"Request"_s};
    arguments.Add(u"IK"_s, 0);
    if (!vorgabe.isEmpty()) arguments.Add(u"pg"_s, vorgabe);
    return TakeKurzbez(Ask(shortNames, u"H9"_s, arguments).get(), kurzbez);
}
