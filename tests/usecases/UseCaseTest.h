// Use cases over a real database, found through their server as everywhere else. What they tell the user is kept.
#pragma once

#include "tests/ScriptedUser.h"
#include "tests/TestWorkSpace.h"

#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "host/base/Z_Error.h"
#include "host/base/Z_Resource.h"
#include "host/module/Z_UcServer.h"

#include <gtest/gtest.h>

template <class... UseCases> class UseCaseTest : public testing::Test {
protected:
    UseCaseTest() {
        Z_ZSarvelinBoFactory::RegisterTableDefs(*database);
        (ZGetUcServer().RegisterUseCase<UseCases>(&*database), ...);
    }
    ~UseCaseTest() override { ZGetUcServer().ReleaseAll(); }

    // Every statement of this kind fails from now on: "INSERT ON ROLL_PROFILEALLG", "UPDATE ON ... WHEN NEW.P01_ID=1".
    void LetFail(const QString &event) { ASSERT_TRUE(database.LetFail(event)); }
    void LetSucceed() { ASSERT_TRUE(database.LetSucceed()); }

    template <class T> int Count(const T &key = {}) {
        const auto liste = database->LoadObjects(key);
        return liste ? liste->Anzahl() : -1;
    }
    // Stores a record as it is, and answers its id.
    template <class T> Z_ID Insert(T object) {
        object.SetZid(Z_ZidFactory::GetNewZid());
        EXPECT_TRUE(database->Insert(object));
        return object.GetZid();
    }

    // Whom records belong to.
    void InsertHersteller(Z_ID id) {
        Z_Sarvell_Hersteller hersteller;
        hersteller.SetZid(id);
        EXPECT_TRUE(database->Insert(hersteller));
    }

    TestWorkSpace database;
    Z_ErrorLog log;
    ScriptedUser user;

private:
    Z_ErrorHandlerCookie cookie_{log};
};

// With the texts of all keys in it, so that a test stands whatever they say.
inline QString Translated(QString text) {
    static const QRegularExpression keys{u"\\b(?:(?:ROLL|ZST|ALU|MAT)_\\w+|LINKS|RECHTS)"_s};
    for (auto key = keys.match(text); key.hasMatch(); key = keys.match(text, key.capturedStart() + 1))
        text.replace(key.capturedStart(), key.capturedLength(), ZGetText(key.captured()));
    return text;
}
inline QStringList Translated(const QStringList &texts) {
    return texts.isEmpty() ? texts : Translated(texts.join(u'\n')).split(u'\n');
}

// The cells of each row, for comparing.
template <class Rows> QStringList TextsOf(const Rows &rows, int columns) {
    QStringList texts;
    for (const auto &row : rows) {
        QStringList cells;
        for (int column = 0; column < columns; ++column) cells << row.GetColumnText(column);
        texts << cells.join(u'|');
    }
    return texts;
}
