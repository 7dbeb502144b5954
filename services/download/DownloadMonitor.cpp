/*
 * Compares the last sign of each awaited file or list with the clock whenever `update` runs.
 * `addDownloadToMonitor` renews the time of every file, so files fall silent only when none of
 * them reports, whereas a list keeps the time of its request. A silent list is removed and
 * reported as failed, while a silent file stays and gets a new time.
 */
#include "services/download/DownloadMonitor.h"

#include "services/download/PMDownloadController.h"
#include "utility/Clock.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::Clock;

namespace {

constexpr int patience = 60; // seconds

} // namespace

DownloadMonitor& DownloadMonitor::getInstance() {
    static DownloadMonitor monitor;
    return monitor;
}

void DownloadMonitor::update() {
    if (downloads.empty()) return;
    std::vector<std::string> silent;
    for (const auto& [key, download] : downloads)
        if (Clock::seconds() - download.lastSign > patience) silent.push_back(key);
    // Who hears of one may end others.
    for (const auto& key : silent) {
        auto place = downloads.find(key);
        if (place == downloads.end()) continue;
        // This is a copy, because the id is still needed after the entry is erased, here or by a
        // listener.
        const Download download = place->second;
        if (download.isList) {
            // The entry is erased before the event, so that a listener can request the same list
            // again at once without losing the new entry.
            downloads.erase(place);
            PMDownloadController::EmitDownloadListError(download.id);
        } else {
            place->second.lastSign = Clock::seconds();
            kiv::util::log::Log::WriteInfo("DownloadMonitor::update: didTimeOut " + key);
            PMDownloadController::EmitTimeout(download.id, key);
        }
    }
}

void DownloadMonitor::newDownloadRequest(const std::string& id) {
    downloads[id] = {id, Clock::seconds(), true};
}

void DownloadMonitor::addDownloadToMonitor(const DTOProgress& progress) {
    const auto& file = *progress.download;
    downloads[file.downloadFile] = {file.downloadId, Clock::seconds()};
    for (auto& [key, download] : downloads)
        if (!download.isList) download.lastSign = Clock::seconds();
}

void DownloadMonitor::removeFromMonitor(const DTOProgress& progress) {
    const auto& file = *progress.download;
    downloads.erase(file.downloadFile);
    if (file.isProductPart) eraseById(file.downloadId);
}

void DownloadMonitor::eraseById(const std::string& id) {
    std::erase_if(downloads, [&](const auto& entry) { return entry.second.id == id; });
}

} // namespace pagemoor
