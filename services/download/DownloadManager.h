#pragma once

#include "DTO/store/StoreProducts.h"
#include "services/download/PMDownloadController.h"

#include <map>

namespace pagemoor {

/// A title on its way to the device, or the step to its next version. All its files are one download.
/// The packages that a page downloads from one folder are also one download.
struct TitleDownload {
    enum class State {
        Asked, ///< the store is asked which files it has
        Coming,
        Silent, ///< given up; it may be asked for anew, or goes on by itself
        Failed  ///< cut off; others of its files may still come, but make no title
    };

    Ptr<DTOBSProduct> product; ///< null when nobody knows what an earlier run asked for
    bool isUpdate = false;
    State state = State::Asked;
    std::string folder = {}; ///< of its files, in the store
    std::vector<Ptr<DTOProgress>> files = {};
    double size = 0;          ///< of all files, in bytes; 0 if an earlier run ordered them
    bool cannotBeHad = false; ///< whatever the connection: there is no room, or the store has no files

    /// The bytes that have come.
    double getProgress() const;
    /// Returns how much of the download is finished, from 0 to 1. If `size` is unknown, all files count
    /// equally.
    double getFinishedPart() const;
    bool isWhole() const;
    /// Whether all of a file has come, but not its end.
    bool isUnpacking() const;
    /// Whether the file was ordered with this, and not with an earlier one that was given up.
    bool has(const DTOBSDownload& file) const { return file.downloadFile.starts_with(folder); }
};

/// Orders all that comes from the store, and notices when nothing more is heard of it.
class DownloadManager {
public:
    static DownloadManager& sharedInstance();
    /// Nothing is on its way any more.
    void clear() { *this = {}; }

    // --- Titles
    /// Tells the reader when it cannot be had. Nothing happens when it is there already, or on its way.
    void downloadProduct(const Ptr<DTOBSProduct>& product);
    /// Whether the store has a later version than the device, and it was not tried in vain in this run.
    bool hasUpdate(const DTOBSProduct& product) const;
    /// The same, and fetches it, step by step, or tells the reader that it needs a later app.
    bool updateProduct(const Ptr<DTOBSProduct>& product);
    /// The title was removed: what is still on its way makes none.
    void forget(const std::string& id);
    /// By the in-app id; null unless it is on its way.
    const TitleDownload* find(const std::string& id) const;
    /// Whether the store has answered that it does not give its files.
    bool isRefused(const std::string& id) const;

    // --- Other files
    /// Lists what is in a folder: on the device, else on the server. The answer comes on the download bus
    /// under that id, perhaps at once.
    void requestFilesFromPath(const std::string& id, const std::string& folder);
    void downloadContent(const DTOBSDownload& download);
    /// A single file, as a picture, that keeps its path.
    void downloadFile(const std::string& path, const std::string& id, bool queued);

    /// Once a frame. What is silent for a minute is given up.
    void update();

    // --- What the Java side tells
    void listReceived(const std::string& id, const std::string& folder, const BSDownloads& files);
    void listFailed(const std::string& id, TitleDownload::State reason = TitleDownload::State::Failed);
    void downloadWaitingInQueue(const Ptr<DTOProgress>& file);
    void downloadStarted(const Ptr<DTOProgress>& file);
    void downloadProgress(const Ptr<DTOProgress>& file);
    void downloadFinished(const Ptr<DTOProgress>& file);
    void downloadFailed(const Ptr<DTOProgress>& file);

private:
    using State = TitleDownload::State;

    DownloadManager() = default;
    void request(const Ptr<DTOBSProduct>& product, const std::string& folder, bool isUpdate);
    void giveUp(TitleDownload& title, State state);
    /// False when there is nothing to order, and the reader was told why.
    bool order(TitleDownload& title, BSDownloads files);
    /// False for a file that nobody waits for any more.
    bool note(const Ptr<DTOProgress>& file);

    std::map<std::string, TitleDownload> titles; ///< by in-app id, or by folder for packages without an id
    std::map<std::string, std::int64_t> lists;   ///< when they were asked for
    /// From any file: they come one after the other, and the others wait for it.
    std::int64_t lastSign = 0;
};

} // namespace pagemoor
