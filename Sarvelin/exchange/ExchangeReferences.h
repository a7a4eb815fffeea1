// References in exchange files. Record ids mean nothing in another database, so the names of the records travel with
// them: "refkey_profil" beside the column "profil_id", and for the ids inside the data a list for each kind of record,
// "ref_profilliste".
#pragma once

#include "Sarvelin/model/References.h"
#include "host/data/ObjectCache.h"
#include "host/exchange/Z_ExchangeItem.h"

#include <map>

// The kinds of records that the data of a table refer to.
using ReferenceLists = QList<Reference::Target>;

// "profil_id" gives "refkey_profil".
QString GetNameKey(const char *columnKey);

// Writes the names of what a record refers to.
class ExportedReferences {
public:
    ExportedReferences(IWorkSpace &workspace, const ReferenceLists &lists) : listed_{lists}, records_{workspace} {}

    void Begin(Z_ExchangeItemClass &element);
    void Add(const Reference &reference);
    // The lists come after all else, also the empty ones.
    void End();

    // Of a record that a column of this element names.
    QString GetName(Z_ID id) const { return columns_.value(id); }

private:
    struct List {
        Reference::Target target;
        // What the records are called in it.
        QString kind;
        std::unique_ptr<Z_ExchangeItemSequence> items;
        QSet<Z_ID> ids;
    };

    const ReferenceLists listed_;
    ObjectCache records_;
    Z_ExchangeItemClass *element_ = nullptr;
    QHash<Z_ID, QString> columns_;
    std::vector<List> lists_;
};

// Finds the local records that the names mean.
class ImportedReferences {
public:
    ImportedReferences(IWorkSpace &workspace, const ReferenceLists &lists) : listed_{lists}, records_{workspace} {}

    void Begin(const Z_ExchangeItemClass &element);
    // Points the reference to the local record; the one to the manufacturer has to come first.
    void Resolve(const Reference &reference);
    // What is not to be found here, with its place.
    const QStringList &GetLost() const { return lost_; }

private:
    struct Wanted {
        Reference::Target target;
        int art;
        Z_ID source, hersteller;
        QString name;
        friend bool operator==(const Wanted &, const Wanted &) = default;
        friend size_t qHash(const Wanted &wanted, size_t seed = 0) {
            return qHashMulti(seed, int(wanted.target), wanted.art, wanted.source, wanted.hersteller, wanted.name);
        }
    };

    void AddLost(const Reference &reference, const QString &name);
    Z_ID Find(const Reference &reference, const QString &name);
    template <class T> Z_ID FindIn(const Wanted &wanted);

    const ReferenceLists listed_;
    ObjectCache records_;
    const Z_ExchangeItemClass *element_ = nullptr;
    Z_ID hersteller_;
    // By their ids in the file, whose elements may rely on the lists of earlier ones.
    std::map<std::pair<Reference::Target, Z_ID>, QString> names_;
    QHash<Wanted, Z_ID> found_;
    QStringList lost_;
};
