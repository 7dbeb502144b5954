#include "DTO/util/BookFolder.h"
#include "engine/system/Files.h"
#include "utility/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace pagemoor;

TEST(BookFolder, RejectsPathsOutsideTheAllowedFolders) {
    std::string pattern = testing::TempDir() + "books.XXXXXX",
                root = std::string(mkdtemp(pattern.data())) + "/";
    for (const char* file : {"package/a.png", "external/a.png", "external/large.png", "private.png"})
        kiv::util::writeFile(root + file, "");
    engine::files::setResourceFolder(root + "package");
    engine::files::setFallbackResourceFolder(root + "external");
    engine::files::setWritablePath(root + "files");

    // In the store front, the folder for the reader's files is the whole writable folder.
    setReaderFilesFolder(engine::files::getWritablePath());
    EXPECT_EQ(resolveBookPath("a.png"), root + "package/a.png");
    EXPECT_EQ(resolveBookPath("large.png"), root + "external/large.png");
    for (const std::string& none : {std::string("none.png"), std::string(300, 'a')})
        EXPECT_EQ(resolveBookPath(none), root + "package/" + none);
    for (std::string title : {"", "files/fox/"}) {
        setBookFolder(title.empty() ? "" : root + title);
        for (const char* own : {"package/a.png", "external/a.png", "files/photo.jpg", "files/fox/b.png"})
            EXPECT_EQ(resolveBookPath(root + own), root + own);
        for (const std::string& other : {root + "private.png", root + "package/../private.png",
                                         std::string("../private.png"), std::string("/etc/passwd")})
            EXPECT_EQ(resolveBookPath(other), "") << title << " " << other;
    }
    EXPECT_EQ(resolveBookPath("b.png"), root + "files/fox/b.png");

    setReaderFilesFolder(root + "files/fox-at-home/");
    EXPECT_EQ(resolveBookPath(root + "files/fox-at-home/photo.jpg"), root + "files/fox-at-home/photo.jpg");
    EXPECT_EQ(resolveBookPath(root + "files/fox/b.png"), root + "files/fox/b.png");
    for (const char* other : {"files/photo.jpg", "files/owl/photo.jpg", "files/fox-at-home/../owl/photo.jpg"})
        EXPECT_EQ(resolveBookPath(root + other), "") << other;
    const std::string cover = root + "files/owl/cover.png";
    EXPECT_EQ((WritableFolderAccess(), resolveBookPath(cover)), cover);
    EXPECT_EQ(resolveBookPath(cover), "");
    // If a font file is outside the allowed folders, `resolveFont` returns only the file name, because an
    // installed font may have this name.
    EXPECT_EQ(resolveFont(root + "files/fox/b.png"), root + "files/fox/b.png");
    EXPECT_EQ(resolveFont(root + "files/owl/photo.jpg"), "photo.jpg");
    setReaderFilesFolder("");
    EXPECT_EQ(resolveBookPath(root + "files/photo.jpg"), "");

    setBookFolder("");
    engine::files::setFallbackResourceFolder("");
    std::filesystem::remove_all(root);
}
