#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/download/DownloadManager.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/purchase/ProductHandlerInterface.h"
#include "services/shared/PMResourceManager.h"
#include "tests/services/StoreTest.h"
#include "utility/Clock.h"

using kiv::util::Clock;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Downloads : public StoreTest {
protected:
    Downloads() {
        WSProductInterface::getSingleProductList();
        waitForEvent("fresh");
    }
    ~Downloads() override { Clock::release(); }

    Ptr<DTOBSProduct> findProduct(const std::string& name) {
        return DBResponseManager::getSingleProductFromCacheByProductId("p-" + name);
    }
    bool hasFile(const std::string& name) { return std::filesystem::exists(data / "files" / name); }
    /// Returns the progress record of one file of a title, as the Java side sends it.
    static Ptr<DTOProgress> createProgress(const std::string& name, double progress = 0,
                                           const std::string& folder = "owl/Resources/1/obb/full/") {
        auto file = kiv::util::make<DTOProgress>();
        file->download = kiv::util::make<DTOBSDownload>(folder + name + ".obb", "owl.full", 1);
        file->download->isProductPart = true;
        file->download->downloadParts = 2;
        file->progress = progress;
        return file;
    }

    DownloadManager& manager = DownloadManager::sharedInstance();
    UserPreferencesController& preferences = UserPreferencesController::sharedController();
};

TEST_F(Downloads, InstallATitleAndItsUpdate) {
    preferences.saveProductHasUpdate("p-fox", true); // this update belongs to an earlier installation
    // Other files in the folder are no packages. The download must not wait for them.
    write("catalogue/bucket/fox/Resources/1/obb/full/zzz.txt", "what is still to do");
    write("catalogue/bucket/fox/Resources/2/obb/patch/.DS_Store", "");
    manager.downloadProduct(findProduct("fox"));
    EXPECT_THAT(waitForEvent("finished"), ElementsAre("size fox.full 692", "finished fox.full"));
    EXPECT_FALSE(preferences.getProductHasUpdate("p-fox"));
    EXPECT_TRUE(hasFile("fox/Resources/obb/assets/pages/1.plist"));
    EXPECT_TRUE(preferences.alreadyDownloadedItem("fox.full"));
    EXPECT_EQ(preferences.getResourceVersion("p-fox"), 1);
    EXPECT_FALSE(manager.find("fox.full"));
    manager.downloadProduct(findProduct("fox")); // has no effect, because the title is complete
    for (int i = 0; i < 5; ++i) runFrame();
    EXPECT_THAT(events.lines, IsEmpty());

    EXPECT_FALSE(manager.updateProduct(findProduct("fox")));
    DBResponseManager::parseSingleProductListResponse(
        R"({"success":true,"content":{"list":[)" + createTitle("fox", "1", "2", true) + "]}}", true);
    EXPECT_TRUE(manager.updateProduct(findProduct("fox")));
    EXPECT_TRUE(preferences.getProductHasUpdate("p-fox"));
    waitForEvent("finished");
    EXPECT_EQ(preferences.getResourceVersion("p-fox"), 2);
    EXPECT_FALSE(preferences.getProductHasUpdate("p-fox"));

    ProductHandlerInterface::sharedInstance().callUninstallProduct(findProduct("fox"));
    for (int i = 0; i < 5; ++i) runFrame();
    EXPECT_FALSE(hasFile("fox/Resources/obb"));
    EXPECT_THAT(preferences.getDownloadedProducts(), IsEmpty());
}

TEST_F(Downloads, ContinueDuringPageChanges) {
    PMDownloadController::pause();
    PMRequestController::pause();
    manager.downloadProduct(findProduct("owl"));
    language = "ES-MX"; // the language of the book that the reader opens during the download
    for (int i = 0; i < 2000 && !preferences.alreadyDownloadedItem("owl.full"); ++i) runFrame();
    PMDownloadController::resume();
    PMRequestController::resume();
    EXPECT_TRUE(preferences.alreadyDownloadedItem("owl.full"));
    EXPECT_EQ(preferences.getResourceVersion("p-owl"), 1);
    EXPECT_FALSE(manager.find("owl.full"));
    EXPECT_THAT(events.lines, IsEmpty());
}

TEST_F(Downloads, FailOnceAndCanBeRepeated) {
    std::filesystem::remove(data / "catalogue/bucket/fox/Resources/1/obb/full/sounds.1.fox.obb");
    write("catalogue/bucket/fox/Resources/1/obb/full/a.obb", "no archive at all");
    manager.downloadProduct(findProduct("fox"));
    EXPECT_THAT(waitForEvent("failed"), Contains("failed fox.full"));
    for (int i = 0; i < 50; ++i) runFrame();
    EXPECT_THAT(events.lines, IsEmpty()); // the valid file arrives later, but must not cause another event
    EXPECT_FALSE(preferences.alreadyDownloadedItem("fox.full"));
    EXPECT_FALSE(manager.find("fox.full"));

    std::filesystem::remove(data / "catalogue/bucket/fox/Resources/1/obb/full/a.obb");
    manager.downloadProduct(findProduct("fox"));
    waitForEvent("finished");
    EXPECT_TRUE(preferences.alreadyDownloadedItem("fox.full"));
}

/// A title on the device must stay available, even if it is missing in the current list of the store.
TEST_F(Downloads, KeepTheirTitlesAvailable) {
    auto list = [](const std::string& titles) {
        DBResponseManager::parseSingleProductListResponse(
            R"({"success":true,"content":{"list":[)" + titles + "]}}", true);
    };
    manager.downloadProduct(findProduct("fox"));
    waitForEvent("finished");
    list(createTitle("owl", "2.99", "1", true));
    waitForEvent("fresh p-owl p-fox");
    language = "ES-MX";
    ASSERT_TRUE(findProduct("fox"));
    EXPECT_FALSE(findProduct("fox")->isListed);

    // If an update cannot be downloaded, it is not requested again until the store offers a newer one.
    list(createTitle("fox", "1.99", "3", true));
    std::filesystem::remove_all(data / "catalogue/bucket/fox/Resources/2");
    EXPECT_TRUE(manager.updateProduct(findProduct("fox")));
    waitForEvent("not listed");
    EXPECT_FALSE(manager.updateProduct(findProduct("fox")));
    EXPECT_FALSE(preferences.getProductHasUpdate("p-fox"));
    list(createTitle("fox", "1.99", "4", true));
    EXPECT_TRUE(manager.hasUpdate(*findProduct("fox")));

    // The app was closed while it removed the title, so only some files are left.
    std::filesystem::remove_all(data / "files/fox/Resources/obb");
    list("");
    EXPECT_FALSE(findProduct("fox"));
    EXPECT_THAT(preferences.getDownloadedProducts(), IsEmpty());
}

TEST_F(Downloads, AreRemovedWithTheirLiteEdition) {
    for (const bool hasOwnFiles : {false, true}) {
        DBResponseManager::parseSingleProductListResponse(
            R"({"success":true,"content":{"list":[{"liteProductId":"p-owl",)" +
                createTitle("fox", "1.99", "1", true).substr(1) + ',' + createTitle("owl", "0", "1", true) +
                "]}}",
            true);
        for (const char* name : {"fox", "owl"}) {
            write("files/" + std::string(name) + "/Resources/obb/assets/book.plist", "");
            preferences.saveToDownloadedItems(std::string(name) + ".full");
        }
        auto fox = findProduct("fox");
        if (!hasOwnFiles) std::filesystem::remove_all(data / "files/owl");
        ProductHandlerInterface::sharedInstance().callUninstallProduct(fox);
        for (int i = 0; i < 5; ++i) runFrame();
        EXPECT_FALSE(preferences.alreadyDownloadedItem("fox.full"));
        EXPECT_EQ(preferences.alreadyDownloadedItem("owl.full"), hasOwnFiles);
    }
}

TEST_F(Downloads, CombineTheProgressOfAllFiles) {
    auto main = createProgress("main"), sounds = createProgress("sounds");
    for (const auto& f : {main, sounds}) manager.downloadWaitingInQueue(f);
    EXPECT_TRUE(manager.find("owl.full"));
    main->progress = 100;
    sounds->progress = 200;
    EXPECT_EQ(manager.find("owl.full")->getProgress(), 300);
    events.lines.clear();
    manager.downloadFinished(main);
    EXPECT_THAT(events.lines, IsEmpty());
    // The first file is downloaded again, so the title is not complete until this file has finished.
    manager.downloadStarted(main);
    manager.downloadFinished(sounds);
    EXPECT_THAT(events.lines, IsEmpty());
    manager.downloadFinished(main);
    EXPECT_THAT(events.lines, ElementsAre("finished owl.full"));
}

TEST_F(Downloads, ReportOneFileForEachPackageFolder) {
    auto package = [](const std::string& path) {
        auto file = kiv::util::make<DTOProgress>();
        file->download = kiv::util::make<DTOBSDownload>(path);
        file->download->isProductPart = true;
        file->download->downloadParts = 3;
        return file;
    };
    auto main = package("extra/main.obb"), patch = package("extra/patch.obb"), other = package("kit/a.obb");
    auto finish = [&](const auto& file) {
        events.lines.clear();
        manager.downloadFinished(file);
        return !events.lines.empty();
    };
    for (const bool hasFailedBefore : {false, true}) {
        for (const auto& file : {main, patch, other}) manager.downloadWaitingInQueue(file);
        if (hasFailedBefore) {
            manager.downloadFailed(main);
            for (const auto& file : {main, patch}) manager.downloadWaitingInQueue(file);
        }
        EXPECT_FALSE(finish(main));
        EXPECT_TRUE(finish(other));
        EXPECT_TRUE(finish(patch));
    }
}

/// The device may continue a cancelled download and report its progress at any time. These reports must not
/// change the state of a title.
TEST_F(Downloads, IgnoreLateProgressReports) {
    manager.downloadProduct(findProduct("owl"));
    waitForEvent("finished");
    manager.downloadProgress(createProgress("main", 100)); // a late report, because the title is complete
    EXPECT_FALSE(manager.find("owl.full"));

    auto patch = createProgress("patch", 100, "owl/Resources/2/obb/patch/");
    patch->download->isUpdate = true;
    patch->download->resourceVersion = 2;
    patch->download->downloadParts = 1;
    manager.downloadProgress(patch);
    EXPECT_TRUE(manager.find("owl.full"));
    ProductHandlerInterface::sharedInstance().callUninstallProduct(findProduct("owl"));
    for (int i = 0; i < 5; ++i) runFrame();
    manager.downloadFinished(patch);
    EXPECT_FALSE(preferences.alreadyDownloadedItem("owl.full"));

    // A late report about the old update must not end the new download of the whole title.
    manager.downloadProduct(findProduct("owl"));
    waitForEvent("size");
    manager.downloadFailed(patch);
    manager.downloadFinished(patch);
    EXPECT_TRUE(manager.find("owl.full"));
    waitForEvent("finished");
    EXPECT_EQ(preferences.getResourceVersion("p-owl"), 1);
}

TEST_F(Downloads, WorkWithoutAMinimumAppVersion) {
    std::string fox = createTitle("fox", "0", "1", true);
    fox.erase(fox.find(R"("minVersion":"1.0",)"), 19);
    DBResponseManager::parseSingleProductListResponse(R"({"success":true,"content":{"list":[)" + fox + "]}}",
                                                      true);
    manager.downloadProduct(findProduct("fox"));
    waitForEvent("finished fox.full");
}

TEST_F(Downloads, ReportATimeout) {
    Clock::freezeAllClocksAt(0);
    auto wait = [&](int seconds) {
        Clock::advance(seconds * 1'000'000LL);
        manager.update();
        return std::exchange(events.lines, {});
    };
    manager.requestFilesFromPath("list", "kit");
    auto main = createProgress("main", 100), sounds = createProgress("sounds");
    main->download->downloadSize = 100;
    for (const auto& f : {main, sounds}) manager.downloadWaitingInQueue(f);
    EXPECT_THAT(wait(60), IsEmpty());
    manager.downloadProgress(main); // the second file waits until the first one has finished
    EXPECT_THAT(wait(1), ElementsAre("not listed list"));
    EXPECT_THAT(wait(60), IsEmpty()); // no timeout, because the file is complete and is being unpacked
    main->progress = 99;
    sounds->progress = 5; // the size of this file is unknown
    events.lines.clear();
    EXPECT_THAT(wait(61), ElementsAre("silent owl.full"));
    EXPECT_FALSE(manager.find("owl.full")); // the download can be started again, or continues by itself
    manager.downloadProgress(main);
    EXPECT_TRUE(manager.find("owl.full"));
    events.lines.clear();
    EXPECT_THAT(wait(60), IsEmpty());
    EXPECT_THAT(wait(1), ElementsAre("silent owl.full"));
    manager.downloadFailed(main);
    EXPECT_THAT(wait(99), IsEmpty()); // no second message, because the reader already knows about the failure
}

TEST_F(Downloads, StayInsideTheAppFolder) {
    write("treasure/obb/x", "");
    for (const char* name : {"..", "../treasure", "/etc", ""}) {
        DBResponseManager::parseSingleProductListResponse(
            R"({"success":true,"content":{"list":[{"productId":"p","inAppId":"x","minVersion":"1",)"
            R"("resourcesVersion":"1","bundleName":")" +
                std::string(name) + "\"}]}}",
            true);
        auto title = DBResponseManager::getSingleProductFromCacheByProductId("p");
        manager.downloadProduct(title);
        manager.onFileListReceived("x", "a/obb/full", {kiv::util::make<DTOBSDownload>("a/obb/full/a.obb")});
        waitForEvent("failed");
        EXPECT_FALSE(manager.find("x"));
        ProductHandlerInterface::sharedInstance().callUninstallProduct(title);
        for (int i = 0; i < 5; ++i) runFrame();
        events.lines.clear();
    }
    EXPECT_TRUE(hasFile("../treasure/obb/x"));
    EXPECT_EQ(PMResourceManager::getFilePath("../treasure"), "");
    EXPECT_FALSE(PMResourceManager::fileAlreadyInDevice(""));
    EXPECT_EQ(PMResourceManager::getProductResourcesPath("fox"), data / "files/fox/assets/");
}

} // namespace
