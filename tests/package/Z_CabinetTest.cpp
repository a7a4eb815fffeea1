#include "host/package/Z_Cabinet.h"

#include <QFile>
#include <QTemporaryDir>
#include <gtest/gtest.h>

namespace {

class Cabinet : public testing::Test {
protected:
    Cabinet() {
        cabinet.AddFile(u"Größe.xml"_s, "<a/>");
        cabinet.AddFile(u"leer"_s, {});
        cabinet.AddFile(u"gross"_s, QByteArray{100'000, 'x'} + QByteArray{"\0end", 4});
    }

    QTemporaryDir folder;
    const QString path = folder.filePath(u"test.cab"_s);
    Z_Cabinet cabinet, read;
    Z_Error error;
};

} // namespace

TEST_F(Cabinet, FilesComeBackByTheirNames) {
    ASSERT_TRUE(cabinet.Save(path, error));
    read.AddFile(u"before"_s, {});
    ASSERT_TRUE(read.Load(path, error));
    EXPECT_FALSE(read.GetFile(u"before"_s));
    for (const QString &name : {u"Größe.xml"_s, u"leer"_s, u"gross"_s}) {
        ASSERT_TRUE(read.GetFile(name));
        EXPECT_EQ(*read.GetFile(name), *cabinet.GetFile(name));
    }
    EXPECT_TRUE(error.IsEmpty());
}

TEST_F(Cabinet, OneThatCantBeReadSaysWhy) {
    EXPECT_FALSE(read.Load(path, error));
    EXPECT_FALSE(cabinet.Save(folder.filePath(u"missing/test.cab"_s), error));
    ASSERT_TRUE(cabinet.Save(path, error));
    QFile file{path};
    ASSERT_TRUE(file.open(QIODevice::ReadWrite));
    // In the middle of the content, of the names and of the signature.
    for (const int size : {int(file.size()) - 5, 50, 2, 0}) {
        ASSERT_TRUE(file.resize(size));
        EXPECT_FALSE(read.Load(path, error)) << size;
    }
    EXPECT_EQ(error.GetDetails().size(), 6);
}
