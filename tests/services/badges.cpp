/*
 * Checks how badges are saved with a book, earned, found again and reset, using the simulated
 * store of `StoreTest`. Badge descriptions are saved under the product id of the running book,
 * together with copies of their images. Earned badges are kept separately under a product id or
 * folder name. Finding one without naming its title depends on a saved list of products or, if
 * that is lost, on the catalogue.
 */
#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOSprite.h"
#include "platform/android/jni/PreferencesJni.h"
#include "services/badges/BadgesPersistenceInterface.h"
#include "services/catalogue/DBInterface.h"
#include "services/catalogue/WSProductInterface.h"
#include "tests/services/StoreTest.h"

using kiv::util::make;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// An empty `notEarned` gives a badge with neither a second image nor names. Otherwise it gets
// three names, two of them for "EN-US", to show which one is used.
Ptr<DTOBadge> createBadge(const std::string& id, const std::string& image, const std::string& notEarned) {
    auto made = make<DTOBadge>();
    made->setId(id);
    made->setImage(make<DTOSprite>());
    made->getImage()->setImagePath(image);
    if (notEarned.empty()) return made;
    made->setNotEarnedImage(make<DTOSprite>());
    made->getNotEarnedImage()->setImagePath(notEarned);
    for (auto [language, word] : {std::pair{"FR-FR", "Étoile"}, {"EN-US", "Star"}, {"EN-US", "Sun"}}) {
        auto name = make<DTOBadgeName>();
        name->setLanguage(language);
        name->setBadgeName(word);
        made->addToBadgeNames(name);
    }
    return made;
}

/// The book database of a store, which knows the folder of each title.
struct TitleFolders : DBInterface {
    // Services see this database only while the object exists, so a test must keep it until its
    // last call that needs a folder.
    TitleFolders() { setSharedInstance(this); }
    ~TitleFolders() override { setSharedInstance(nullptr); }
    std::string getResourcesFolder(const std::string&) const override { return "fox/Resources/obb/"; }
};

TEST_F(StoreTest, SavesTheBadgesOfABook) {
    TitleFolders folders;
    write("files/fox/Resources/obb/assets/images/star.png", "star");
    DTOProduct book;
    auto page = make<DTOPage>();
    page->addToItems(createBadge("star", "images/star.png", "images/pale.png"));
    page->addToItems(createBadge("plain", "", ""));
    // Counted from the assets folder of the fox, four steps up lead to the files folder, so this
    // path means a photo of another title.
    page->addToItems(createBadge("stolen", "../../../../owl/photo.jpg", ""));
    book.addToPages(page);
    BadgesPersistenceInterface::persistBadgeList(book);
    // The image of the third badge must not be copied, but the badge itself is still saved, as the
    // size of 3 below shows.
    EXPECT_THAT(java.takeJavaCalls(), Not(Contains(HasSubstr("copyFile(\"../"))));
    reopen();
    // The key is the product id that the fixture returns for the running book.
    auto badges = BadgesPersistenceInterface::getPersistedBadges()["p-fox"];
    ASSERT_EQ(badges.size(), 3u);
    EXPECT_EQ(badges[0]->getId(), "star");
    EXPECT_EQ(badges[0]->getImage()->getImagePath(), "images/star.png");
    EXPECT_EQ(badges[0]->getNotEarnedImage()->getImagePath(), "images/pale.png");
    // The case of the language does not matter, and the first of two names for a language wins:
    // "Star", not "Sun".
    EXPECT_EQ(badges[0]->getBadgeName("EN-US") + badges[0]->getBadgeName("en-us"), "StarStar");
    EXPECT_FALSE(badges[1]->getNotEarnedImage());
    // The copy keeps its path "images/star.png" inside a badges folder next to the assets.
    EXPECT_TRUE(exists(data / "files/fox/Resources/obb/badges/images/star.png"));
}

// Such tables store values as text. "TRUE" counts as true in capitals too, while other words and
// missing keys count as false.
TEST_F(StoreTest, ReadsTitleTablesOfOtherStores) {
    const auto entry = toJsonObjectJNI(R"({"version": "3", "free": "TRUE", "new": "yes"})");
    EXPECT_EQ(DBInterface::getVersionValue(entry), "3");
    EXPECT_TRUE(DBInterface::getBoolFromDict(entry, "free"));
    EXPECT_FALSE(DBInterface::getBoolFromDict(entry, "new") || DBInterface::getBoolFromDict(entry, "old"));
}

TEST_F(StoreTest, FindsBadgesOfTitlesFromAnySource) {
    struct Listener : PMRequestListener {
        void onBadgeEarned(const std::string& product, const std::string& id) override {
            heard.push_back(product + ' ' + id);
        }
        void onBadgesReset() override { heard.push_back("reset"); }
        std::vector<std::string> heard;
    } listener;
    using Badges = BadgesPersistenceInterface;
    Badges::earnBadge("p-owl", "glasses");
    // The title was opened from a folder, so its folder name replaces the product id.
    Badges::earnBadge("kit", "wind");
    EXPECT_THAT(listener.heard, ElementsAre("p-owl glasses", "kit wind"));
    // The badges count even if the store does not offer their titles.
    EXPECT_TRUE(Badges::userOwnsBadge("glasses") && Badges::userOwnsBadge("wind"));
    // Older versions of the app did not save the title of a badge.
    setStringForKeyJNI("products-with-badges", "");
    // The badge is still stored, but without the list of products the search does not know under
    // which title to look.
    EXPECT_FALSE(Badges::userOwnsBadge("glasses"));
    WSProductInterface::getSingleProductList();
    // The catalogue supplies the titles to search. The wind badge was saved under "kit", which is
    // the bundle name there and not the product id "p-kit", so both must be tried.
    waitForEvent("fresh");
    EXPECT_TRUE(Badges::userOwnsBadge("glasses") && Badges::userOwnsBadge("wind"));
    // With a product id, only the badges of that title count.
    EXPECT_FALSE(Badges::userOwnsBadge("p-fox", "glasses"));
    Badges::resetOwnedBadges("p-owl");
    EXPECT_EQ(listener.heard.back(), "reset");
    EXPECT_FALSE(Badges::userOwnsBadge("glasses"));
    // Older versions of the app stored the badges of its first book with an empty product id.
    earnBadgeJni("", "boat");
    // The id "0" must also find what was saved under the empty id, and the reset below must remove
    // that entry too.
    EXPECT_TRUE(Badges::userOwnsBadge("0", "boat"));
    Badges::resetOwnedBadges("0");
    EXPECT_FALSE(Badges::userOwnsBadge("0", "boat"));
}

} // namespace
