// A blob column that is unpacked when somebody asks for what it holds. Most never are: they cost no more than their bytes
// and are stored as they were. Damaged bytes are kept, too: whoever asks for them gets an exception that names their
// record, and the record can't be stored.
#pragma once

#include "host/base/X_Value.h"
#include "host/base/Z_Error.h"

class Z_PackedBlob {
public:
    // Whose bytes they are: a table, by the name under which its caption stands, and what a user calls the record.
    void SetRecord(const QString &table, const QString &name) {
        table_ = &table;
        name_ = name;
    }
    // The column holds something else than bytes.
    void SetDamaged() {
        if (packed_.IsNull()) packed_ = QByteArray{};
        damaged_ = true;
    }
    // Nothing damaged has been found so far.
    bool IsIntact() const { return !damaged_; }

protected:
    void Pack(X_Blob bytes) {
        packed_ = std::move(bytes);
        damaged_ = false;
    }
    bool IsPacked() const { return !packed_.IsNull(); }
    const X_Blob &GetPacked() const { return packed_; }
    // Calls with the bytes that nobody has asked for yet. They must be read to their end.
    template <class Load> void Unpack(Load load) const {
        if (packed_.IsNull()) return;
        if (!damaged_ && !packed_.Get().isEmpty()) {
            Z_Archive archive{packed_.Get()};
            load(archive);
            damaged_ = !archive.IsReadWhole();
        }
        if (damaged_) ThrowDamaged();
        packed_.Reset();
    }

private:
    [[noreturn]] void ThrowDamaged() const;

    mutable X_Blob packed_;
    mutable bool damaged_ = false;
    const QString *table_ = nullptr;
    QString name_;
};
