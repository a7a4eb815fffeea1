// What the chooser for other modules offers, and what the user has chosen in it. The caller names a kind of master data
// by its code, 1 to 24, and a manufacturer; for the parts of a system, or the systems assigned to one, also the system.
#pragma once

#include "host/base/X_Value.h"
#include "host/base/Z_ListItem.h"
#include "host/module/Z_Model_Basis.h"

class IWorkSpace;

class Z_Pac_Model_ChooserExtern : public Z_Model_Basis {
public:
    using Bezeichnungen = QHash<QString, QString>;
    using Drucktexte = QHash<QString, X_Blob>;

    explicit Z_Pac_Model_ChooserExtern(IWorkSpace *workspace) : workspace_{workspace} {}

    // Starts anew with the wishes of a caller.
    void Open(int listenart, const QString &hersteller, const QString &system, bool multiselection, bool onlyAktiv);
    // The caption stays when there is no such kind.
    void SetListenart(int listenart);
    const QString &GetCaption() const { return caption_; }
    // The rows have a third column.
    bool HasDrucktext() const;
    // Connections are listed by their number.
    bool HasOwnOrder() const { return listenart_ == anschluesseOben || listenart_ == anschluesseUnten; }
    // Of the system that the entries belong to; empty when they belong to none.
    QString GetSystemCaption() const;
    bool IsMultiselection() const { return multiselection_; }

    // What the caller named can't be changed by the user.
    bool IsHerstellerFree() const { return herstellerFree_; }
    bool IsSystemFree() const { return systemFree_; }
    const QString &GetHersteller() const { return hersteller_; }
    const QString &GetSystem() const { return system_; }
    // The filter was meant for the entries of the one before.
    void SetHersteller(const QString &kurzbez);
    void SetSystem(const QString &kurzbez);
    void SetFilter(const QString &pattern) { filter_ = pattern; }

    // Key, designation, print text. False for an unknown kind.
    bool FillListItems(Z_ListItemList &rows);
    // The systems that the user can change to, anew.
    void FillSystemItems(Z_ListItemList &rows) const;
    void FillHerstellerItems(Z_ListItemList &rows) const;

    // Keeps the rows that the user confirmed. False, and nothing kept, for none, or for several where one is wanted.
    bool Choose(const Z_ListItemList &rows);
    const QStringList &GetSelectedKeys() const { return selectedKeys_; }
    const Bezeichnungen &GetBezeichnungMap() const { return bezeichnungen_; }
    // Of all listed entries; variant groups and variants have none.
    const Drucktexte &GetDrucktextMap() const { return drucktexte_; }

private:
    static constexpr int anschluesseOben = 14, anschluesseUnten = 15;
    class Suche;
    struct Art;
    static const Art arten[];
    static const Art *FindArt(int listenart);

    IWorkSpace *workspace_;
    int listenart_ = 0;
    QString caption_, hersteller_, system_, filter_;
    bool multiselection_ = false, onlyAktiv_ = false;
    bool herstellerFree_ = false, systemFree_ = false;
    QStringList selectedKeys_;
    Bezeichnungen bezeichnungen_;
    Drucktexte drucktexte_;
};
