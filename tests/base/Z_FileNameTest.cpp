/*
 * Checks how paths are split and joined, with backslashes and doubled separators turned into
 * single slashes, and how folders are created.
 */
#include "host/base/Z_FileName.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

TEST(FileName, PartsJoinToAPath) {
    // The last dot of the name counts, so "a.b.c" gives "a.b" and ".c". A dot at the start of the
    // name or in a folder begins no extension.
    const struct {
        QString path, folder, name, extension;
    } cases[]{{u"C:\\out\\\\art.xml"_s, u"C:/out/"_s, u"art"_s, u".xml"_s},
              {u"/out.d/art"_s, u"/out.d/"_s, u"art"_s, {}},
              {u"/out/"_s, u"/out/"_s, {}, {}},
              {u".art"_s, {}, u".art"_s, {}},
              {u"a.b.c"_s, {}, u"a.b"_s, u".c"_s},
              {{}, {}, {}, {}}};
    for (const auto &[path, folder, name, extension] : cases) {
        const Z_FileName file{path};
        EXPECT_EQ(file.GetDir(), folder);
        EXPECT_EQ(file.GetName(), name);
        EXPECT_EQ(file.GetExtenstion(), extension);
    }
    for (const QString &extension : {u"xml"_s, u".xml"_s})
        EXPECT_EQ((Z_FileName{u"\\a\\"_s, u"b"_s, extension}.GetFileName()), u"/a/b.xml"_s);
}

TEST(Directory, IsMadeWithItsParents) {
    const QTemporaryDir folder;
    Z_Error error;
    const QString path = folder.path() + u"\\a\\\\b\\"_s;
    // The parent "a" is missing too, and without leave to create parents this must fail with a
    // message.
    EXPECT_FALSE(Z_Directory{path}.CreateIfNotExist(false, error));
    EXPECT_FALSE(error.IsEmpty());
    // The second round finds the folder in place, which counts as success.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(Z_Directory{path}.CreateIfNotExist(true, error));
    EXPECT_TRUE(Z_FileName{path}.Exists());
}
