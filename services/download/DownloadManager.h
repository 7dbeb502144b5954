#pragma once

#include "DTO/store/StoreProducts.h"
#include "services/download/PMDownloadController.h"

#include <map>
#include <set>

namespace pagemoor {

/// Brings titles onto the device. The files of one lie in one folder on the server; together they are one
/// download, with one progress and one end, known by the title's in-app id.
class DownloadManager {
public:
    static DownloadManager& sharedInstance();

    /// Asks for the list of the title's files; they follow by themselves. Tells the reader when there is no
    /// connection.
    void downloadProduct(const DTOBSProduct& product);
    /// True from the moment in which its files are ordered until they are there, one has failed, or nothing
    /// more is heard of them. Tells the listeners its size again.
    bool isDownloadingItem(const std::string& id) const;
    /// Tells the listeners again how far it is.
    void queryDownloadPercentage(const std::string& id) const;

    /// Sends files to the queue as one download.
    void order(const BSDownloads& files, const std::string& id);
    void downloadSizeKnown(const std::string& id, double size);
    /// What had come of it before this run.
    void downloadSizeOffset(const std::string& id, double offset);

    // --- What the Java side tells
    void listReceived(const std::string& id, const std::string& folder, const BSDownloads& files);
    void downloadWaitingInQueue(const Ptr<DTOProgress>& file);
    void downloadStarted(const Ptr<DTOProgress>& file);
    void downloadProgress(const Ptr<DTOProgress>& file);
    void downloadFinished(const Ptr<DTOProgress>& file);
    void downloadFailed(const Ptr<DTOProgress>& file);
    /// Nothing was heard of a title for long: it can be ordered anew. It goes on by itself when it wakes up.
    void downloadIsSilent(const std::string& id);

private:
    DownloadManager() = default;
    /// False when there is nothing to download, and the reader was told why.
    bool prepareDownload(const DTOBSProduct& product, const BSDownloads& files) const;
    bool prepareUpdate(const DTOBSProduct& product, const BSDownloads& files) const;

    /// False for files of a title that has failed already.
    bool isWanted(const Ptr<DTOProgress>& file) const;
    void addToDownloads(const Ptr<DTOProgress>& file);
    bool allDownloadsFinished(const DTOProgress& last) const;
    bool isUnpacking() const;
    void forget(const DTOProgress& file);
    void emitTemporaryProgress(const DTOBSDownloadList& files) const;
    void announceSize(const std::string& id) const;

    /// By the folder on the server.
    std::map<std::string, DTOBSDownloadList> downloads;
    /// Folders of which a file has failed: others may still come, but make no title.
    std::set<std::string> failedFolders;
    std::set<std::string> orderedIds;
    std::map<std::string, double> sizes, offsets;
};

} // namespace pagemoor
