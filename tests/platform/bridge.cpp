#include "JavaTest.h"
#include "engine/scene/Director.h"
#include "platform/android/DeviceLog.h"
#include "platform/android/PMJniHelper.h"
#include "platform/android/jni/AudioJni.h"
#include "platform/android/jni/BadgesJni.h"
#include "platform/android/jni/CameraJni.h"
#include "platform/android/jni/DatabaseJni.h"
#include "platform/android/jni/PreferencesJni.h"
#include "platform/android/jni/StoreJni.h"
#include "platform/android/jni/UtilJni.h"
#include "tests/utility/CapturedLog.h"

#include <set>
#include <thread>

using namespace pagemoor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

using Bridge = JavaTest;

void callAllJavaFunctions() {
    // Sound
    preloadBackgroundMusicJNI("a"), playBackgroundMusicJNI("a", true), setBackgroundMusicVolumeJNI(0.5f);
    getBackgroundMusicVolumeJNI(), pauseBackgroundMusicJNI(), resumeBackgroundMusicJNI();
    stopBackgroundMusicJNI(), rewindBackgroundMusicJNI(), isBackgroundMusicPlayingJNI();
    preloadNarrationJNI("a"), playNarrationJNI("a", false), setNarrationVolumeJNI(0.5f);
    pauseNarrationJNI(), resumeNarrationJNI(), stopNarrationJNI();
    preloadEffectJNI("a"), playEffectJNI("a", false, 1), unloadEffectJNI("a"), setEffectsVolumeJNI(0.5f);
    getEffectsVolumeJNI(), pauseAllEffectsJNI(), resumeAllEffectsJNI(), stopEffectByFilePath("a");
    stopEffectJNI(1), pauseEffectJNI(1), resumeEffectJNI(1), stopAllEffectsJNI(), endJNI();
    getSystemVolumeJNI(), setSystemVolumeJNI(1), isSystemMuteJNI(), getAudioFileDurationInSecondsJNI("a");
    showActivityIndicatorJni(), hideActivityIndicatorJni(), openUrlJni("a");
    // Camera, microphone, video
    showBehindCurrentViewJni(0, 0), startPreviewJni(), startVideoCaptureJni(), stopVideoCaptureJni();
    saveVideoOnGalleryJni(), resetLayoutJni(), hasFrontAndBackCameraJni(), hasCameraJni();
    isFrontCameraShownJni(), swapCameraJni(), removeCameraJni(), takePictureJni("a");
    saveImageOnGalleryJni("a"), getCameraOffsetYJni(), showOpenglViewJni(), loadPDFJni("a");
    setOutputFileJni("a"), initializeRecordingJni(), startRecordingJni(), stopRecordingJni();
    playRecordingJni(), quitRecordingJni(), releaseRecorderJni(), getAvgPowerJni(), getPeakPowerJni();
    prepareRecorderJni(), setVideoFilePathJni("a"), loadViewJni(true, 0, true, 1);
    loadViewFrontJni(true, 0, true, 1), setCurrentVideoViewJni(1), setDefaultScaleModeJni(true);
    setOriginalVideoDimensionsJni(1, 1), setVideoRectJni(0, 0, 1, 1), setVideoPositionJni(0, 0);
    setVideoDimensionJni(1, 1), setFullScreenVideoJni(true), isFullScreenVideoJni(), playVideoJni();
    pauseVideoJni(), resumeVideoJni(), pauseOrResumeVideoJni(false), stopVideoJni(), isPausedVideoJni();
    isPlayingVideoJni(), getVideoDurationJni(), getVideoCurrentTimeJni(), setVideoCurrentTimeJni(1, true);
    getVolumeJni(), setVolumeJni(1), maximizeVideoJni(), minimizeVideoJni(), setScaleAndRotationJni(1, 0);
    setVideoLoopVideoJni();
    // Device
    getVersionStringJni(), getStoreURLPreffixJni(), showUncancelableDialogJni("a", "b"),
        hideSplashScreenJni();
    openEmailActivityJni(), isLessThan7InchesJni(), handleAppDidEnterBackgroundJni();
    handleAppDidEnterForegroundJni(), goToBackgroundJni(), setLockOrientationJni(true), getDeviceJni();
    getManufacturerJni(), getCurrentLocationJni(), showDolbyEnabledAlertJni("a"), recordScreenJni("a");
    showChartboosInterstitialJni(), showDialogJni("a", "b"), showEditTextDialogJni("a", "b", 0, 0, 0, 0);
    terminateProcessJni(), getPackageNameJni(), getCurrentLanguageJni(), enableAccelerometerJni();
    setAccelerometerIntervalJni(1), disableAccelerometerJni();
    // Preferences and shared data
    setStringForKeyJNI("a", "b"), getStringForKeyJNI("a", ""), setBoolForKeyJNI("a", true);
    getBoolForKeyJNI("a", true), setIntForKeyJNI("a", 1), getIntForKeyJNI("a", 1);
    getIntFromMapJNI("a", "b", 1), saveIntToMapJNI("a", "b", 1), getStringFromMapJNI("a", "b", "");
    saveStringToMapJNI("a", "b", "c"), getFloatFromMapJNI("a", "b", 1), saveFloatToMapJNI("a", "b", 1);
    getBoolFromMapJNI("a", "b", true), saveBoolToMapJNI("a", "b", true), setStringForKeyJni("a", "b");
    getStringForKeyJni("a"), setStringListForKeyJni("a", {"b"}), getStringListForKeyJni("a"),
        removeAllItemsJni();
    // Store
    downloadContentJni("a", "b", true, "c", false, 1, 1, 1, "d"), listFilesInS3FolderAsyncJni("a", "b");
    deleteContentJni("a"), copyFileJni("a", "b", "c"), listFilesInFolderJNI("a");
    listFilesInFolderWithExtensionJni("a", "b"), isWaitingInQueueForDownloadJNI("a"),
        getPriceFromStoreJni("a");
    getSingleProductListJNI("EN-US", true, true), getProductDetailsJNI("a", true, true),
        loginJNI("a", "b", "c");
    forgotPasswordJNI("a", "b"), registerUserJNI({}, "a"), changePasswordJNI("a", "b", "c", "d", "e");
    syncBooksJNI("a", "b"), registerUserSimplifiedJNI({}), registerPackJNI("a", "b", "c", "d");
    validateVersionJNI("a"), setSKUListJNI({"a", "b"}), queryInventoryAsyncJNI(),
        launchPurchaseJNI("a", 1, "b");
    showRestoreDialogJNI("a", "b", "c", "d", "e"), queryInventoryJNI(), consumeAsyncJNI("a"),
        isReachableJNI();
    isServerAliveJNI(), getJustInstalledAppJNI(), showUninstallConfirmationJNI("a", "b", "c", "d");
    hasStandaloneAppInstalledJNI("a"), openStandaloneAppJNI("a"), openStoreUrlJNI("a");
    sendUserUsageDataJni("a", 1, 1, "b"), sendUserRevenueDataJni("a", 1, true, true, "b"), rateAppJni();
    // Badges
    earnBadgeJni("a", "b"), userOwnsBadgeJni("a", "b"), resetOwnedBadgesJni("a");
    auto badge = kiv::util::make<DTOBadge>();
    badge->addToBadgeNames(kiv::util::make<DTOBadgeName>());
    persistBadgesListJni("a", {badge.get()}), getPersistedBadgesJni();
    // Database
    getProductListJNI("a"), getPackListJNI(), getSubscriptionListJNI(), updateCachedProductResources("a");
    getProductResourcesJNI("a"), getProductResourcesBypassCacheJNI("a"), getCampaignListJNI();
    getCampaignDetailsJNI("a"), incrementVersionFromCacheJNI("a"), getPriceFromTablePrice("a");
    getResponseContentJNI({}), getJsonArrayJNI({}, "a");
    getGetResponseFromCacheJNI("a", "b", "c", "d", "e"), getScanResponseFromCacheJNI("a");
    cacheGetResponseJNI(getPackListJNI(), "a", "b", "c"), cacheScanResponseJNI(getPackListJNI(), "a");
}

TEST_F(Bridge, CallsEveryJavaMethodWithoutErrors) {
    CapturedLog log;
    testing::internal::CaptureStdout(); // receives the warnings of the virtual machine
    testing::internal::CaptureStderr(); // receives the Java exceptions
    callAllJavaFunctions();
    std::string complaints = testing::internal::GetCapturedStdout();
    EXPECT_TRUE(complaints.empty()) << complaints.substr(0, 1000);
    EXPECT_THAT(testing::internal::GetCapturedStderr(), Not(HasSubstr("xception")));
    EXPECT_THAT(log.lines, Not(testing::Contains(HasSubstr("Failed to find"))));
    std::set<std::string> methods;
    for (auto& call : java.takeJavaCalls()) methods.insert(call.substr(0, call.find('(')));
    // An overloaded method counts once. Five other methods are not recorded, because they are called all the
    // time.
    EXPECT_EQ(methods.size(), 183u);
}

TEST_F(Bridge, TransfersAllCharacters) {
    const std::string longText(5000, 'x');
    const std::pair<std::string, std::string> texts[] = {
        {"", ""},
        {"Zwölf Füchse – 狐 🦊", "Zwölf Füchse – 狐 🦊"},
        {std::string("a\0b", 3), std::string("a\0b", 3)},
        {"caf\xE9", "café"},          // text in Latin-1
        {"\xF0\x9F\xA6", "ð\u009F¦"}, // an incomplete character
        {longText, longText},
    };
    for (auto& [sent, kept] : texts) {
        setStringForKeyJNI("text", sent);
        EXPECT_EQ(getStringForKeyJNI("text", "none"), kept);
        setStringListForKeyJni("list", {sent, "end"});
        EXPECT_THAT(getStringListForKeyJni("list"), ElementsAre(kept, "end"));
    }
    setStringListForKeyJni("list", {});
    EXPECT_THAT(getStringListForKeyJni("list"), IsEmpty());
    // An incomplete surrogate pair, which Java texts can contain, becomes a replacement character.
    EXPECT_EQ(getErrorDetails(toJsonObjectJNI(R"({"message": "\ud83d!"})")), "\uFFFD!");
}

TEST_F(Bridge, ReturnsDefaultsForMissingAndFailingMethods) {
    constexpr JavaClass nothing{"org/pagemoor/lib/Nothing", "test"};
    constexpr JavaClass helper{"org/pagemoor/lib/PMHelper", "test"};
    constexpr JavaClass integer{"java/lang/Integer", "test"};
    CapturedLog log;
    EXPECT_EQ(nothing.callOr(-1.0f, "getVolume"), -1);
    EXPECT_EQ(helper.call<std::string>("getNothing", 1), "");
    EXPECT_THAT(log.lines, ElementsAre("D/test: Failed to find class of org/pagemoor/lib/Nothing",
                                       "D/test: Failed to find static method id of getNothing"));
    testing::internal::CaptureStderr();
    EXPECT_EQ(integer.callOr(7, "parseInt", "seven"), 7);
    EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr("NumberFormatException"));
    EXPECT_EQ(integer.call<int>("parseInt", "12"), 12);
}

TEST_F(Bridge, CatchesExceptionsInCallsFromJava) {
    constexpr JavaClass helper{"org/pagemoor/lib/PMHelper", "test"};
    engine::Director::shared().setBackKeyHandler([] { throw std::runtime_error("there is no page"); });
    CapturedLog log;
    helper.call("nativeHandleBackPressed");
    EXPECT_THAT(log.lines,
                ElementsAre("The call nativeHandleBackPressed from Java has failed: there is no page"));
    engine::Director::shared().setBackKeyHandler(nullptr);
}

TEST_F(Bridge, AttachesNewThreadsToJava) {
    std::string device;
    std::thread([&] { device = getDeviceJni() + getDeviceJni(); }).join();
    EXPECT_EQ(device, "desktopdesktop");
}

/// Phones create a new drawing thread for each new view. References that are kept for each thread would use
/// more and more memory.
TEST_F(Bridge, CreatesNoReferencesForEachThread) {
    getDeviceJni();
    static int held = 0;
    std::thread([] {
        JNIEnv* env = PMJniHelper::getJNIEnv();
        const auto* functions = env->functions;
        JNINativeInterface_ counting = *functions;
        counting.NewGlobalRef = [](JNIEnv*, jobject) { return ++held, jobject(); };
        env->functions = &counting;
        getDeviceJni();
        env->functions = functions;
    }).join();
    EXPECT_EQ(held, 0);
}

TEST(BridgeWithoutJava, ReturnsDefaults) {
    // This runs the test in a new process, in which Java has not been started.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(
        {
            bool neutral = getSystemVolumeJNI() == -1 && getVideoDurationJni() == 0 && !isSystemMuteJNI() &&
                           getStringForKeyJNI("a", "default") == "default" &&
                           getIntFromMapJNI("a", "b", 5) == 5 && getFloatFromMapJNI("a", "b", 0.5f) == 0.5f &&
                           listFilesInFolderJNI("a").empty();
            std::exit(neutral ? 0 : 1);
        },
        testing::ExitedWithCode(0), "libPMAudioEngine: .*no environment");
}

TEST_F(Bridge, SendsTheExpectedArguments) {
    write("settings.json", R"({"location": "br"})");
    reopen();
    getSingleProductListJNI("PT-BR", true, false);
    showRestoreDialogJNI("a", "b", "c", "d", "e");
    loginJNI("fox@example.org", "hunter2", "EN-US");
    CapturedLog log;
    listFilesInS3FolderAsyncJni("fox", "");
    EXPECT_THAT(log.lines, ElementsAre("E/libPMResourceManager: Tried to list empty folder."));
    EXPECT_THAT(java.takeJavaCalls(),
                ElementsAre("PMHelper.getCurrentLocation()",
                            R"(PMWSProductJni.getSingleProductList("google", "BR", "PT-BR", true, false))",
                            R"(PMInAppPurchaseJni.showRestoreDialog("a", "c", "b", "d", "e"))",
                            R"(PMWSUserControllerJni.login("fox@example.org", (secret), "EN-US"))"));
}

TEST_F(Bridge, ReadsJsonReplies) {
    auto reply = toJsonObjectJNI(R"({"success": "True", "content": "{\"list\": [\"a\", 2]}"})");
    EXPECT_FALSE(isSuccessful(reply));
    EXPECT_TRUE(isSuccessful(toJsonObjectJNI(R"({"success": true})")));
    EXPECT_FALSE(isSuccessful({}));
    auto list = getJsonArrayJNI(getResponseContentJNI(reply), "list");
    ASSERT_EQ(getJsonArrayLengthJNI(list), 2);
    EXPECT_EQ(getStringAtIndexOfJsonArrayJNI(list, 1), "2");
    EXPECT_EQ(getJsonArrayLengthJNI(getJsonArrayJNI(reply, "nothing")), 0);
}

} // namespace
