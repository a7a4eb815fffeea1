/*
 * Runs one of the construction services with arguments picked from combos and writes request and
 * answer to an XML file. The table felder links each argument to its combo, and the list of
 * arguments of the chosen service decides which combos count. A change runs down a chain:
 * ShowObjekte refills the systems and goes on to the components and profiles, and ShowProfile goes
 * on to the variants. The controller reads everything back through the view's GetText and
 * GetMaterialbezug, first to validate and then to build the request.
 */
#include "Sarvelin/screens/entwickler/Z_Pac_DebugKonstruktionsService.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/screens/entwickler/Stammdatenwahl.h"
#include "Sarvelin/service/Kennungen.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/module/Z_Settings.h"

#include <QDir>

using namespace Panels;

namespace {

constexpr int dienste = 2;

// Where each argument is entered, and what is said when it is missing.
struct Feld {
    Eingabe eingabe;
    int id;
    // An empty fehlt marks an argument that ValidateData doesn't insist on.
    const char *captionKey, *fehlt;
};
// The order counts twice: the combos are added to the panel in it, and ValidateData reports the
// first missing argument in it. An Eingabe needs a row here before it can be passed to Get, which
// dereferences what it finds.
constexpr Feld felder[]{{Eingabe::Hersteller, 4, "ROLL_HERSTELLER", "Hersteller muss angegeben werden!"},
                        {Eingabe::Objekt, 6, "ROLL_SYSTEM", "System muss angegeben werden!"},
                        {Eingabe::Profilart, 16, "ROLL_PROFILART", "Profilart muss angegeben werden!"},
                        {Eingabe::Profil, 18, "ZST_PROFIL", "Profilnummer muss angegeben werden!"},
                        {Eingabe::AusfNr, 13, "ROLL_AUSFUEHRUNGSNR", "Auführung muss angegeben werden!"},
                        {Eingabe::Sprache, 9, "ROLL_SPRACHE", "SprachCode muss angegeben werden!"},
                        {Eingabe::Komponente, 14, "ROLL_KOMPONENTE", "Kurzbezeichnung muss angegeben werden!"},
                        {Eingabe::Materialbezug, 11, "ROLL_MATERIALBEZUG", ""}};

// Slats belong to nobody.
constexpr int holzleiste = 10, kastenfarbe = 13;

// Built from felder when the program starts, which works because felder is constexpr and so is
// ready before.
const PanelTable panel{"ROLLLADEN_DEBUG_KONSTRUKTON_SERVICE", [] {
                           std::vector<PanelItem> lines{combo(dienste, "ROLL_DIENST")};
                           for (const Feld &feld : felder) lines.push_back(combo(feld.id, feld.captionKey));
                           return lines;
                       }()};

// What the services need, by the codes of the chooser for other modules.
int GetObjektart(int nr) {
    // Services 5 to 8 need a component, and for them this is the system that has to be chosen
    // first: service 5 gives 13 here and 14 in GetKomponentenart. A service that isn't in the map
    // gives 0, and its combo keeps only the row for no entry.
    constexpr int rollladensysteme = 13, kastensysteme = 16, panzersysteme = 18, bediensysteme = 20, leisten = 7, profile = 8;
    static const QMap<int, int> arten{{1, rollladensysteme}, {2, kastensysteme},     {3, panzersysteme},
                                      {4, bediensysteme},    {5, rollladensysteme},  {6, rollladensysteme},
                                      {7, kastensysteme},    {8, panzersysteme},     {10, leisten},
                                      {11, profile},         {15, rollladensysteme}, {16, rollladensysteme}};
    return arten.value(nr);
}
int GetKomponentenart(int nr) {
    // The codes of the parts inside a system from GetObjektart; the other services have no
    // component and get 0.
    static const QMap<int, int> arten{{5, 14}, {6, 15}, {7, 17}, {8, 19}};
    return arten.value(nr);
}

} // namespace

Z_Pac_View_DebugKonstruktionsService::Z_Pac_View_DebugKonstruktionsService(Model &model)
    : ScreenView{model, panel, {.window = "DLG_DEBUGEXTERNCHOOSER"}} {}

void Z_Pac_View_DebugKonstruktionsService::InitWidgets() {
    Z_ListItemList services, sprachen, profilarten, materialbezuege;
    for (const Konstruktionsservice &service : GetKonstruktionsservices()) services.Add({service.titel}, service.nr);
    GetComboBox(dienste)->SetItems(services);
    FillHersteller(Get(Eingabe::Hersteller));

    QString isoLanguage, language;
    QStringList keys, names;
    sprachen.Add({ZGetText(u"KEINEINTRAG"_s)});
    // Only the keys are used; the other results are required by the call.
    Z_Sarvelin_AuswaehlerZBS::GetInstance()->GetMandantenDaten(isoLanguage, language, keys, names);
    for (const QString &key : keys) sprachen.Add({key}, 0);
    Get(Eingabe::Sprache).SetItems(sprachen);
    // The comparison serves as the index: 1, the first language, when there is one behind the row
    // for no entry, otherwise 0.
    Get(Eingabe::Sprache).SelectIndex(sprachen.Anzahl() > 1);

    // End bars are curtain profiles with a table of their own.
    profilarten.Add({ZGetText(u"KEINEINTRAG"_s)}, u""_s);
    // The letter is stored as the data of the row because the services and the lookup tables work
    // with it; the visible text is only for the reader.
    for (const Kennung &kennung : profilartNachBuchstabe) {
        const QString buchstabe = QString::fromUtf16(kennung.text);
        profilarten.Add({Auswahl::GetText(Auswahl::profilart, kennung.wert) + (buchstabe == u"E" ? u" / Endstäbe"_s : QString{})},
                        buchstabe);
    }
    Get(Eingabe::Profilart).SetItems(profilarten);
    // There is no row for no entry here, so the first row, with the value 1, is what ShowObjekte
    // selects.
    materialbezuege.Add({ZGetText(u"ROLL_MATERIALBEZUGFUEHRUNGEN_STAMMDATEN_PROFILE"_s)}, 1);
    materialbezuege.Add({ZGetText(u"ROLL_MATERIALBEZUGFUEHRUNGEN_STAMMDATEN_LEISTEN"_s)}, 0);
    Get(Eingabe::Materialbezug).SetItems(materialbezuege);
}

void Z_Pac_View_DebugKonstruktionsService::RegisterEvents() {
    // Each handler starts the chain at the first field that depends on the changed one, so a new
    // profile refills only the variants, while a new service or manufacturer refills everything
    // below.
    for (Z_ComboBox *const combo : {GetComboBox(dienste), &Get(Eingabe::Hersteller)})
        combo->OnSelected([this] { ShowObjekte(); });
    Get(Eingabe::Objekt).OnSelected([this] { ShowKomponenten(); });
    Get(Eingabe::Profilart).OnSelected([this] { ShowProfile(); });
    Get(Eingabe::Profil).OnSelected([this] { ShowAusfuehrungen(); });
}

void Z_Pac_View_DebugKonstruktionsService::ModelToView() {
    // A service has to be selected before ShowObjekte, since GetService reads the selected row.
    GetComboBox(dienste)->SelectIndex(0);
    ShowObjekte();
}

const Konstruktionsservice &Z_Pac_View_DebugKonstruktionsService::GetService() const {
    // The rows carry the numbers from GetKonstruktionsservices, so the number of a selected row
    // can be looked up and the result dereferenced.
    return *FindKonstruktionsservice(GetComboBox(dienste)->GetSelectedData()->GetInt32Data());
}

Z_ComboBox &Z_Pac_View_DebugKonstruktionsService::Get(Eingabe eingabe) const {
    return *GetComboBox(std::ranges::find(felder, eingabe, &Feld::eingabe)->id);
}

bool Z_Pac_View_DebugKonstruktionsService::Needs(Eingabe eingabe) const {
    const Konstruktionsservice &service = GetService();
    // Holds even when the service names the manufacturer among its arguments. The combo is then
    // disabled, and the argument is sent as an empty text.
    if (service.nr == holzleiste && eingabe == Eingabe::Hersteller) return false;
    return std::ranges::find(service.arguments, eingabe, &Konstruktionsservice::Argument::eingabe) != service.arguments.end();
}

void Z_Pac_View_DebugKonstruktionsService::Enable(Eingabe eingabe, bool known) const {
    Get(eingabe).Enable(known && Needs(eingabe));
}

// Most arguments are the visible text, empty when the combo is disabled or on its first row. The
// kind of profile is the letter behind the row instead, and for service 13 it is fixed to K,
// whatever the combo shows.
QString Z_Pac_View_DebugKonstruktionsService::GetText(Eingabe eingabe) const {
    if (eingabe != Eingabe::Profilart) return GetWahl(Get(eingabe));
    if (GetService().nr == kastenfarbe) return u"K"_s;
    const auto *const data = Get(eingabe).GetSelectedData();
    return data ? data->GetStringData() : QString{};
}

int Z_Pac_View_DebugKonstruktionsService::GetMaterialbezug() const {
    return Get(Eingabe::Materialbezug).GetSelectedData()->GetInt32Data();
}

// The first loop sets every combo by the needs of the service alone. This has to come before the
// manufacturer is read, because GetText returns nothing for a disabled combo. Only then are the
// system and the kind of profile narrowed to the case of a known manufacturer, or of slats, which
// need none. The kind is reset before ShowProfile reads it.
void Z_Pac_View_DebugKonstruktionsService::ShowObjekte() {
    for (const Feld &feld : felder) GetComboBox(feld.id)->Enable(Needs(feld.eingabe));
    const QString hersteller = GetText(Eingabe::Hersteller);
    const int nr = GetService().nr;
    const bool known = !hersteller.isEmpty() || nr == holzleiste;
    Enable(Eingabe::Objekt, known);
    Enable(Eingabe::Profilart, known);
    for (const Eingabe eingabe : {Eingabe::Profilart, Eingabe::Materialbezug}) Get(eingabe).SelectIndex(0);
    FillStammdaten(Get(Eingabe::Objekt), known ? GetObjektart(nr) : 0, hersteller);
    ShowKomponenten();
    ShowProfile();
}

void Z_Pac_View_DebugKonstruktionsService::ShowKomponenten() {
    const QString objekt = GetText(Eingabe::Objekt);
    Enable(Eingabe::Komponente, !objekt.isEmpty());
    // Without a system the code is 0, which clears the components of the system chosen before.
    FillStammdaten(Get(Eingabe::Komponente), objekt.isEmpty() ? 0 : GetKomponentenart(GetService().nr),
                   GetText(Eingabe::Hersteller), objekt);
}

void Z_Pac_View_DebugKonstruktionsService::ShowProfile() {
    // The chooser's codes for profiles follow on 7, so a kind with the value 1 is listed by code
    // 8, the one that GetObjektart calls profile.
    constexpr int vorProfilen = 7;
    const auto profilart = GetWert(profilartNachBuchstabe, GetText(Eingabe::Profilart));
    const QString hersteller = GetText(Eingabe::Hersteller);
    // The need of the service is part of the condition, so a service without a profile also gets
    // no list to fill.
    const bool known = profilart && !hersteller.isEmpty() && Needs(Eingabe::Profil);
    Enable(Eingabe::Profil, known);
    FillStammdaten(Get(Eingabe::Profil), known ? vorProfilen + *profilart : 0, hersteller);
    ShowAusfuehrungen();
}

// Of the table that the chosen profile takes its variants from, else of the one of its kind.
void Z_Pac_View_DebugKonstruktionsService::ShowAusfuehrungen() {
    Z_ListItemList rows;
    rows.Add({ZGetText(u"KEINEINTRAG"_s)});
    const auto &tabellen = *UseCase<Z_Uc_Ausfuehrungstabellen>();
    const Z_ID hersteller = tabellen.GetHerstellerID(GetText(Eingabe::Hersteller));
    const QString buchstabe = GetText(Eingabe::Profilart);
    const auto profilart = GetWert(profilartNachBuchstabe, buchstabe);
    // First guess from the letter alone; a chosen profile replaces it below.
    auto kennung = GetWert(tabelleNachProfilart, buchstabe);
    // An empty kennung compares unequal, so farbneutral is then 0.
    int farbneutral = kennung == Ausfuehrungsart::Verstaerkungsprofile;
    const QString kurzbez = GetText(Eingabe::Profil);
    // A service that takes no profile offers the variants at once; the others wait until a profile
    // has been picked.
    Enable(Eingabe::AusfNr, !Needs(Eingabe::Profil) || !kurzbez.isEmpty());
    if (const auto profil = profilart && !kurzbez.isEmpty()
                                ? UseCase<Z_Uc_Profile>()->Load(Z_Uc_Profile::Key(kurzbez, *profilart, hersteller))
                                : nullptr) {
        // Both values come from the loaded profile, since its colour mark can lead to another
        // table than the letter does.
        kennung = Ausfuehrungsart::GetKennung(profil->GetProfilart(), profil->GetFarbkennzeichen());
        farbneutral = Ausfuehrungsart::IsFarbneutral(profil->GetProfilart(), profil->GetFarbkennzeichen());
    }
    // If one of the three is missing, just the row for no entry remains.
    if (hersteller.IsValid() && kennung && Needs(Eingabe::AusfNr)) {
        const auto eintraege = tabellen.GetAusfTabelleListe(hersteller, *kennung, farbneutral);
        for (const Z_Sarvel_AusfTabelle &eintrag : *eintraege) rows.Add({eintrag.GetAusfNr()}, 0);
    }
    Get(Eingabe::AusfNr).SetItems(rows);
    Get(Eingabe::AusfNr).SelectIndex(0);
}

// ---- Controller

bool Z_Pac_Ctrl_DebugKonstruktionsService::ValidateData() {
    // Stops at the first gap, so one message appears at a time. A disabled combo is passed over:
    // either the service doesn't need it, or a field before it is still empty and is reported
    // itself.
    for (const Feld &feld : felder) {
        const bool counts = *feld.fehlt && GetView().GetComboBox(feld.id)->isEnabled();
        if (!counts || !GetView().GetText(feld.eingabe).isEmpty()) continue;
        Z_MessageBox{QString::fromUtf8(feld.fehlt), u"Konstruktions-Service"_s, Z_MessageBox::Notice, Z_MessageBox::Ok}
            .RunModal();
        return false;
    }
    return true;
}

bool Z_Pac_Ctrl_DebugKonstruktionsService::OnOK() {
    const Konstruktionsservice &service = GetView().GetService();
    Z_ExchangeItemClass request{u"server_sarvelin"_s};
    // Every argument of the service goes into the request under the service's own key, also when
    // its text is empty. Only the Materialbezug is added as a number.
    for (const auto &[key, eingabe] : service.arguments) {
        if (eingabe == Eingabe::Materialbezug) request.Add(key, GetView().GetMaterialbezug());
        else request.Add(key, GetView().GetText(eingabe));
    }
    ServiceContext context{GetUseCase().GetWorkSpace(), request};
    Answer answer = service.reader(context);
    // Without an answer no file is written, and this doesn't count as a failure.
    if (!answer) return true;

    // Both parts are called so by whoever reads these files.
    Z_ExchangeItemClass daten{u"Service_Daten"_s};
    // The request is moved only now, because the context was built from it and the reader has to
    // be finished with it.
    daten.AddRecord(u"input"_s).AddItem(std::make_unique<Z_ExchangeItemClass>(std::move(request)));
    daten.AddRecord(u"ouput"_s).AddItem(std::move(answer));
    const QString folder = ZGetSettings().GetSystemSetting().GetBaseFolder() + u"Daten/"_s;
    Z_Error error;
    // mkpath also succeeds when the folder exists. The file is named after the service alone, so
    // all runs of one service share a name. If either step fails, the folder is added to the error
    // and false is returned.
    if (QDir{}.mkpath(folder) && ToXML(daten).Save(folder + service.name + u".xml"_s, error)) return true;
    error.AddTailDetailError(folder);
    ZGetActiveErrorHandler().AddError(error);
    return false;
}
