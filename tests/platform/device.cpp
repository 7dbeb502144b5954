/*
 * Runs the app's calls to the device against a simulated Java side and a data folder on disk, and
 * compares what comes back. A test first changes settings, preferences or files, then calls
 * `reopen` where a value has to come from disk and not from memory. Requests that go on to Java
 * are recorded as text, and `java.takeJavaCalls` returns that record and empties it, so a test
 * calls it first to drop the lines it does not want to compare.
 */
#include "DTO/text/DTOTextDictionaryLang.h"
#include "JavaTest.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/SystemServices.h"
#include "platform/android/Facades.h"
#include "platform/android/PlatformSpecifics.h"
#include "platform/android/jni/PreferencesJni.h"
#include "platform/android/jni/StoreJni.h"
#include "platform/android/jni/UtilJni.h"

using namespace pagemoor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Device = JavaTest;

// Reads the values twice: first without a settings file, which gives the defaults, and then after
// the file was written and the app reopened.
TEST_F(Device, UsesItsSettingsFile) {
    EXPECT_EQ(getVersionStringJni(), "1.2.0");
    EXPECT_EQ(engine::SystemServices::shared().getLanguage(), "en");
    EXPECT_FALSE(PlatformSpecifics::isIphone());
    // Some editors write a byte order mark.
    write("settings.json", "\uFEFF"
                           R"({"version": "2.0", "language": "pt", "phone": true, "location": 3})");
    reopen();
    EXPECT_EQ(getVersionStringJni(), "2.0");
    EXPECT_EQ(engine::SystemServices::shared().getLanguage(), "pt");
    EXPECT_TRUE(PlatformSpecifics::isIphone());
    // This is the default, because the setting is not a text.
    EXPECT_EQ(PlatformSpecifics::getCurrentLocation(), "us");
}

// The name "key" is used for three values that must not overwrite each other: a plain text, a
// number inside the map "key", and the text set with `setStringForKeyJni`.
TEST_F(Device, SavesPreferencesBetweenRuns) {
    setStringForKeyJNI("key", "text");
    setBoolForKeyJNI("flag", true);
    saveFloatToMapJNI("map", "key", 0.1f);
    saveIntToMapJNI("key", "key", -3); // a map may have the same name as a value
    // This function differs from the one in the first line only in the spelling of its ending, but
    // it has a separate store: the plain "key" must still be "text" below.
    setStringForKeyJni("key", "shared");
    reopen();
    EXPECT_EQ(getStringForKeyJNI("key", ""), "text");
    EXPECT_TRUE(getBoolForKeyJNI("flag", false));
    // The comparison is exact and has no tolerance, so saving and loading must return the same
    // float.
    EXPECT_EQ(getFloatFromMapJNI("map", "key", 0), 0.1f);
    EXPECT_EQ(getIntFromMapJNI("key", "key", 0), -3);
    EXPECT_EQ(getIntForKeyJNI("key", 5), 5); // the default, because the value is a text
    EXPECT_EQ(getStringForKeyJni("key"), "shared");
    removeAllItemsJni();
    // A missing text is empty here, since this getter takes no default.
    EXPECT_EQ(getStringForKeyJni("key"), "");
}

/// Another program may change the preferences file of the same data folder. Its changes must be kept.
TEST_F(Device, KeepsPreferencesOfOtherPrograms) {
    setStringForKeyJNI("ours", "1");
    // The value must be on disk before the file is replaced, or it would still count as an unsaved
    // change of this program.
    java.saveAppData();
    // The half surrogate pair cannot be written as UTF-8. It must not prevent the other values from being
    // saved.
    write("preferences.json", R"({"values": {"ours": "1", "theirs": "2", "half": "\udc00"}})");
    // There is no `reopen` before this line, so the changed file must be noticed while the app
    // runs.
    EXPECT_EQ(getStringForKeyJNI("theirs", ""), "2");
    // Saving must merge this change into the values of the file: "ours" goes from 1 to 3 while
    // "theirs" stays 2.
    setStringForKeyJNI("ours", "3");
    reopen();
    EXPECT_EQ(getStringForKeyJNI("ours", ""), "3");
    EXPECT_EQ(getStringForKeyJNI("theirs", ""), "2");
}

// The key decides which file a value goes to. Reading it back works the same way for both files.
TEST_F(Device, SavesRepliesInASeparateFile) {
    setStringForKeyJNI("Bookshelf_list", "long");
    EXPECT_EQ(getStringForKeyJNI("Bookshelf_list", ""), "long");
    java.saveAppData();
    EXPECT_THAT(read("replies.json"), testing::HasSubstr("long"));
    // Nothing else was set, so not even an empty preferences file may be created.
    EXPECT_FALSE(exists(data / "preferences.json"));
}

// A broken file is only moved away when a new value has to be saved. Until then, reading gives
// defaults and leaves the file as it is.
TEST_F(Device, ReplacesBrokenPreferencesAndKeepsACopy) {
    // An object without its end, valid JSON that is not an object, a misspelled word, and 9999
    // open brackets, which would exhaust the stack of a parser that recurses without a limit.
    const std::string broken[] = {"{\"values\": {\"a\": \"b\"", "[]", "{\"a\": tru}", std::string(9999, '[')};
    std::string number; // the end of the copy's file name: nothing, then "2", "3" and so on
    for (auto& text : broken) {
        // From the second round on, this replaces a valid file in which "a" is "new". The fallback
        // below thus also shows that the old value is not kept in memory.
        write("preferences.json", text);
        reopen();
        EXPECT_EQ(getStringForKeyJNI("a", "fallback"), "fallback");
        EXPECT_EQ(read("preferences.json"), text) << "the user can still repair the file";
        setStringForKeyJNI("a", "new");
        reopen();
        EXPECT_EQ(read("preferences.json.broken" + number), text);
        // The four copies end in ".broken", ".broken2", ".broken3" and ".broken4", so a new copy
        // may not take the name of an earlier one.
        number = std::to_string(number.empty() ? 2 : std::stoi(number) + 1);
        EXPECT_EQ(getStringForKeyJNI("a", ""), "new");
    }
}

TEST_F(Device, AccessesOnlyItsOwnFiles) {
    write("package/icon.png", "icon");
    write("files/fox/b.txt", "b");
    write("files/fox/a.png", "a");
    write("files/fox/d.png.1.part", "half of d");
    write("files/fox/deeper/c.png", "c");
    const std::string files = engine::files::getWritablePath();
    // Files in deeper folders and unfinished parts are left out. The result is sorted by name,
    // although b.txt was written first, and its paths begin the way the argument did: relative or
    // absolute.
    EXPECT_THAT(listFilesInFolderJNI("fox"), ElementsAre("fox/a.png", "fox/b.txt"));
    EXPECT_THAT(listFilesInFolderJNI(files + "fox/"), ElementsAre(files + "fox/a.png", files + "fox/b.txt"));
    // With an extension, the names come without their folder, and the dot before the extension is
    // optional.
    EXPECT_THAT(listFilesInFolderWithExtensionJni("fox", ".png"), ElementsAre("a.png"));
    EXPECT_THAT(listFilesInFolderWithExtensionJni("fox", "png"), ElementsAre("a.png"));

    // The arguments are the new name, the source and the target folder, which is created if
    // needed.
    copyFileJni("icon.png", (data / "package/icon.png").string(), "new/folder");
    EXPECT_EQ(read("files/new/folder/icon.png"), "icon");
    // A missing source must simply have no effect.
    copyFileJni("nothing.png", "nothing.png", "fox");
    deleteContentJni(files + "fox");
    EXPECT_FALSE(exists(data / "files/fox"));

    // A link inside the files folder leads out of it, so comparing the text of the paths is not
    // enough to tell where a file is.
    std::filesystem::create_directory_symlink(data / "package", data / "files/link");
    // Each name is tried for deleting, copying and listing. The empty name and "." mean the files
    // folder itself, which must not be deleted as a whole. The last name starts inside but ends at
    // "package" beside the files folder.
    for (std::string name : {"", ".", "..", "../package", "/etc", "link/icon.png", "new/../../package"}) {
        deleteContentJni(name);
        copyFileJni("stolen", "new/folder/icon.png", name + "/..");
        // Here the file name climbs out of the folder too, not just the folder name.
        copyFileJni("../../stolen", "new/folder/icon.png", name);
        EXPECT_THAT(listFilesInFolderJNI(name), IsEmpty()) << name;
    }
    EXPECT_TRUE(exists(data / "package/icon.png"));
    // This file would be gone if the empty name or "." had deleted the files folder.
    EXPECT_TRUE(exists(data / "files/new/folder/icon.png"));
    EXPECT_FALSE(exists(data / "stolen"));
}

TEST_F(Device, PausesSoundsInTheBackground) {
    PlatformSpecifics::handleAppDidEnterBackground();
    // Without a page the sounds resume, but Java is not told that the app is in the foreground.
    PlatformSpecifics::handleAppDidEnterForeground(nullptr);
    EXPECT_THAT(java.takeJavaCalls(),
                ElementsAre("PMHelper.pauseBackgroundMusic()", "PMHelper.pauseNarration()",
                            "PMHelper.pauseAllEffects()", "PMHelper.handleAppDidEnterBackground()",
                            "PMHelper.resumeBackgroundMusic()", "PMHelper.resumeNarration()",
                            "PMHelper.resumeAllEffects()"));
    auto page = engine::make<engine::Scene>();
    auto& director = engine::Director::shared();
    director.runScene(page);
    director.step(0);
    PlatformSpecifics::handleAppDidEnterForeground(page.get());
    // Drops what the call itself has sent. The message expected below must therefore come from the
    // next frame.
    java.takeJavaCalls();
    director.step(0);
    EXPECT_THAT(java.takeJavaCalls(), ElementsAre("PMHelper.handleAppDidEnterForeground()"));
    director.end();
}

TEST_F(Device, ForwardsRequestsToTheWindow) {
    int minimised = 0, closed = 0;
    std::vector<bool> busy;
    java.minimiseWindow = [&] { ++minimised; };
    java.closeWindow = [&] { ++closed; };
    java.showBusyCursor = [&](bool on) { busy.push_back(on); };
    PlatformSpecifics::goToBackground();
    engine::SystemServices::shared().quitApp();
    engine::SystemServices::shared().showActivityIndicator();
    engine::SystemServices::shared().hideActivityIndicator();
    // Without handlers, the second `goToBackground` must do nothing, so `minimised` stays at 1.
    java.minimiseWindow = java.closeWindow = nullptr;
    java.showBusyCursor = nullptr;
    PlatformSpecifics::goToBackground();
    EXPECT_EQ(minimised, 1);
    EXPECT_EQ(closed, 1);
    EXPECT_THAT(busy, ElementsAre(true, false));
    java.takeJavaCalls();
    engine::SystemServices::shared().showMessage("text", "title");
    // Java takes the title first, while `showMessage` takes the text first.
    EXPECT_THAT(java.takeJavaCalls(), ElementsAre(R"(PMHelper.showDialog("title", "text"))"));
}

// The message is taken from the texts of the book and must reach the dialog with its umlaut
// unchanged and with an empty title.
TEST_F(Device, ShowsMessagesOfTheBook) {
    DTOTextDictionaryLang messages;
    messages.setSAVE_GALLERY("Gespeichert für immer");
    GalleryInterface().saveImageOnGallery("photo.jpg", messages);
    EXPECT_THAT(java.takeJavaCalls(), ElementsAre(R"(PMHelper.saveImageOnGallery("photo.jpg"))",
                                                  R"(PMHelper.showDialog("", "Gespeichert für immer"))"));
}

} // namespace
