// Tests of the workspace over a small table.
#pragma once

#include "tests/TestWorkSpace.h"
#include "tests/data/Farbe.h"

#include <gtest/gtest.h>

class WorkSpaceTest : public testing::Test {
protected:
    explicit WorkSpaceTest(TestWorkSpace::Place place = TestWorkSpace::GetPlace()) : workspace{place} {
        workspace->GetStatementExecutor().RegisterTableDefs({&Z_Farbe::GetStaticDataContainerDef()});
    }

    static Z_Farbe Farbe(qint64 zid, const QString &kurzbez = u"ROT"_s, Z_ID hersteller = Z_ID{7}) {
        Z_Farbe farbe;
        farbe.SetZid(Z_ID{zid});
        farbe.SetKurzbez(kurzbez);
        farbe.SetHersteller(hersteller);
        return farbe;
    }
    // The record ids of all matches.
    QList<qint64> Found(const Z_Farbe &key) {
        const auto farben = workspace->LoadObjects(key);
        QList<qint64> found;
        for (const Z_Farbe &farbe : *farben) found << farbe.GetZid().ToInt64();
        return found;
    }
    bool Execute(const char *sql) { return workspace->GetStatementExecutor().ExecuteStatement(QString::fromUtf8(sql)); }

    TestWorkSpace workspace;
    // Takes the reports of what is meant to fail.
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
};
