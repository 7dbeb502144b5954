#include "DTO/util/FilePath.h"
#include "DTO/util/PMLanguage.h"

#include <gtest/gtest.h>

using namespace pagemoor;

TEST(Names, OfLanguagesAreCompared) {
    for (const char* own : {"EN-US", "en-us", "FR-FR;en-US;DE-DE"})
        EXPECT_TRUE(PMLanguage::containsLanguage(own, "EN-US"));
    for (const char* other : {"", "EN", "EN-UK;ES-MX"})
        EXPECT_FALSE(PMLanguage::containsLanguage(other, "EN-US"));
    EXPECT_TRUE(PMLanguage::isElementForLanguage("", "EN-US"));
}

TEST(Names, OfFilesLoseTheirAccents) {
    EXPECT_EQ(FilePath::getMappedASCIIFileName("Mac\u0327a\u0303.mp3"), "Mac#a@.mp3");
    EXPECT_EQ(FilePath::getRelativeFilePathForAuxFiles("Pa\u0301gina Única.plist", "fonts.plist"),
              "plists/Pagina Unica/fonts.plist");
}
