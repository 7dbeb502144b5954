#pragma once

#include "DTO/store/StoreProducts.h"
#include "services/download/PMDownloadController.h"

#include <cstdint>
#include <map>

namespace pagemoor {

/// A download that consists of several files. It is either a complete title, the next update of a title, or
/// all packages that a page downloads from one folder.
struct TitleDownload {
    enum class State {
        ListRequested, ///< the list of files was requested from the store
        Downloading,
        /// There was no response for a minute. The title can be requested again, and late files are still
        /// accepted.
        TimedOut,
        Failed ///< the download has failed, and the files that still arrive are ignored
    };

    /// Null if a page has started the download, or if the title is not in the catalogue any more.
    Ptr<DTOBSProduct> product;
    bool isUpdate = false;
    State state = State::ListRequested;
    std::string folder = {}; ///< the folder on the server that contains the files
    std::vector<Ptr<DTOProgress>> fileProgressRecords = {};
    double size = 0; ///< the size of all files in bytes, or 0 if it is unknown
    /// Whether the download failed although the device was online, for example because the reader has not
    /// bought the title.
    bool failedWhileOnline = false;
    /// Whether the list of titles was up to date when the download failed. If not, the store may have been
    /// unreachable.
    bool failedWithCurrentList = false;

    /// Returns the number of bytes that were downloaded.
    double getProgress() const;
    /// Returns how much of the download is finished, from 0 to 1. If `size` is unknown, each file counts the
    /// same, regardless of its size.
    double getFinishedPart() const;
    bool isComplete() const;
    /// Returns whether one of the files is completely downloaded, but not unpacked yet.
    bool isUnpacking() const;
    /// Returns whether the file belongs to this download, and not to an earlier download that has failed.
    bool containsFile(const DTOBSDownload& file) const { return file.downloadFile.starts_with(folder); }
};

/// Downloads the files of titles and other files from the store. It also detects when the server does not
/// respond any more.
///
/// How a title is bought and downloaded:
///
/// 1. `downloadProduct` requests a list of the title's files from the store. If the title is free or already
///    bought, the store sends the list, and the Java side calls `onFileListReceived`. Continue with step 5.
/// 2. If the title is not bought yet, the store refuses to send the list, and the Java side calls
///    `onFileListFailed`. The store front then shows a purchase button.
/// 3. The purchase button calls `InAppPurchaseInterface::purchaseProduct`, which opens the payment dialog of
///    the device.
/// 4. After the payment, the Java side calls `InAppPurchaseInterface::onPurchaseSuccess`. `addOwnedProduct`
///    saves the purchase, and calls `downloadProduct` again. This time, the store sends the list.
/// 5. `startFileDownloads` calls `downloadContent` for each file in the list.
/// 6. The Java side downloads and unpacks one file after the other. It reports the state of each file with
///    `downloadWaitingInQueue`, `downloadStarted`, `downloadProgress` and `downloadFinished`.
/// 7. After the last file, `downloadFinished` saves the version of the title in the preferences, and notifies
///    the listeners. The title can now be opened.
///
/// If a file fails, the Java side calls `downloadFailed`. If there is no response for a minute, `update` ends
/// the download.
class DownloadManager {
public:
    static DownloadManager& sharedInstance();
    /// Discards the information about all downloads.
    void clear() { *this = {}; }

    // --- Titles
    /// Downloads a title. Does nothing if the title is already on the device or is being downloaded. If there
    /// is no connection, shows a message to the reader.
    void downloadProduct(const Ptr<DTOBSProduct>& knownProduct);
    /// Returns whether the store has a newer version of an installed title. Returns false if an earlier
    /// attempt to download this version has failed although the device was online. The failed attempt is
    /// ignored if the list of titles was out of date at that time, is up to date now, and the device is still
    /// online.
    bool hasUpdate(const DTOBSProduct& product) const;
    /// Downloads the next update of a title. When this update is installed, the following update is
    /// downloaded automatically. If the update needs a newer version of the app, the function shows a message
    /// instead. Returns false if there is no update.
    bool updateProduct(const Ptr<DTOBSProduct>& knownProduct);
    /// Must be called when a title is removed from the device. If the title is still being downloaded, its
    /// remaining files are then ignored.
    void ignoreRemainingFiles(const std::string& id);
    /// Returns the running download of the title with this in-app id, or null.
    const TitleDownload* find(const std::string& id) const;
    /// Returns whether the last download of the title failed although the device was online. The usual reason
    /// is that the reader has not bought the title yet.
    bool hasFailedWhileOnline(const std::string& id) const;

    // --- Other files
    /// Requests a list of the files in a folder. If the folder exists on the device, its files are listed.
    /// Otherwise the server is asked. `PMDownloadListener` receives the list together with `id`, possibly
    /// before this function returns.
    void requestFilesFromPath(const std::string& id, const std::string& folder);
    void downloadContent(const DTOBSDownload& download);
    /// Downloads a single file, for example an image. Its path on the device is the same as on the server. If
    /// `queued` is false, the file is downloaded before all files that are still waiting.
    void downloadFile(const std::string& path, const std::string& id, bool queued);

    /// Must be called once in each frame. Ends the downloads if there was no response for more than a
    /// minute. The downloads continue while a file is being unpacked.
    void update();
    /// Restarts the time limits of all requests. Must be called when the app returns from the background,
    /// because their responses may only arrive after the return.
    void restartTimeLimits();

    // --- Responses and errors. Most of them are reported by the Java side.
    void onFileListReceived(const std::string& id, const std::string& folder, const BSDownloads& files);
    void onFileListFailed(const std::string& id, TitleDownload::State reason = TitleDownload::State::Failed);
    void downloadWaitingInQueue(const Ptr<DTOProgress>& progress);
    void downloadStarted(const Ptr<DTOProgress>& progress);
    void downloadProgress(const Ptr<DTOProgress>& progress);
    void downloadFinished(const Ptr<DTOProgress>& progress);
    void downloadFailed(const Ptr<DTOProgress>& progress);

private:
    using State = TitleDownload::State;

    DownloadManager() = default;
    void requestTitleDownload(const Ptr<DTOBSProduct>& product, const std::string& folder, bool isUpdate);
    void markAsFailed(TitleDownload& title, State state);
    /// Starts the download of all files of a title. If this is not possible, shows the reason to the reader
    /// and returns false.
    bool startFileDownloads(TitleDownload& title, BSDownloads files);
    /// Adds the progress record of a file to the `TitleDownload` to which the file belongs, and saves the
    /// time of this response. Returns false if the file is not needed any more.
    bool updateTitleDownload(const Ptr<DTOProgress>& progress);

    /// All downloads that consist of several files. The key is the in-app id of a title. If a page downloads
    /// packages, the key is their folder on the server.
    std::map<std::string, TitleDownload> titleDownloads;
    /// The times at which lists of files were requested. The key is the `id` that was passed to
    /// `requestFilesFromPath`.
    std::map<std::string, std::int64_t> fileListRequestTimes;
    /// The time of the last response for any file. There is one time for all files, because they are
    /// downloaded one after the other.
    std::int64_t lastResponseTime = 0;
};

} // namespace pagemoor
