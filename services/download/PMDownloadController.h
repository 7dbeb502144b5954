#pragma once

#include "DTO/store/Downloads.h"
#include "utility/EventBus.h"

namespace pagemoor {

using BSDownloads = std::vector<Ptr<DTOBSDownload>>;

/// A listener for the events of downloads. It is registered from its construction to its destruction. The
/// `download` of a `DTOProgress` is never null. A title consists of several files, but `onDownloadFinished`
/// and `onDownloadError` are called only once for a title.
class PMDownloadListener {
public:
    PMDownloadListener();
    PMDownloadListener(const PMDownloadListener&) : PMDownloadListener() {}
    PMDownloadListener& operator=(const PMDownloadListener&) { return *this; }
    virtual ~PMDownloadListener();

    virtual void onDownloadWaitingInQueueToStart(const DTOProgress& /*progress*/) {}
    virtual void onDownloadStarted(const DTOProgress& /*progress*/) {}
    /// Called often while a file is downloaded.
    virtual void onDownloadProgress(const DTOProgress& /*progress*/) {}
    virtual void onDownloadFinished(const DTOProgress& /*progress*/) {}
    virtual void onDownloadError(const DTOProgress& /*progress*/) {}
    /// Called when a retry of a download is requested. The app neither emits nor handles this event.
    virtual void onRetryRequest(const DTOProgress& /*progress*/) {}
    /// The app does not emit this event.
    virtual void onIsUnzipping(const std::string& /*id*/) {}
    /// Called if there was no response for a minute. The missing files may still arrive later.
    virtual void onTimeout(const std::string& /*id*/) {}

    /// Called with the files of a folder. `id` is the id that was passed to
    /// `DownloadManager::requestFilesFromPath`.
    virtual void onDownloadListSuccessfullyRequested(const std::string& /*id*/, const std::string& /*folder*/,
                                                     const BSDownloads& /*files*/) {}
    virtual void onDownloadListError(const std::string& /*id*/) {}

    virtual void onInternetConnectivityChanged(bool /*connected*/) {}
    /// The next two functions report the quality of the connection. The app does not emit these events.
    virtual void onConnectionWeaknessChanged(bool /*weak*/) {}
    /// Called when the quality is not measured any more.
    virtual void onConnectionWeaknessMonitoringFinished() {}
};

/// The event bus for downloads. While it is paused, listeners miss events, but the downloads continue.
class PMDownloadController {
    using L = PMDownloadListener;
    static kiv::util::EventBus<L>& bus();

public:
    static void Registry(L* listener) { bus().add(listener); }
    static void Unregistry(L* listener) { bus().remove(listener); }
    static void pause() { bus().pause(); }
    static void resume() { bus().resume(); }

    static void EmitDownloadWaitingInQueueToStart(const DTOProgress& progress) {
        bus().emit(&L::onDownloadWaitingInQueueToStart, progress);
    }
    static void EmitDownloadStarted(const DTOProgress& progress) {
        bus().emit(&L::onDownloadStarted, progress);
    }
    static void EmitDownloadProgress(const DTOProgress& progress) {
        bus().emit(&L::onDownloadProgress, progress);
    }
    static void EmitDownloadFinished(const DTOProgress& progress) {
        bus().emit(&L::onDownloadFinished, progress);
    }
    static void EmitDownloadError(const DTOProgress& progress) { bus().emit(&L::onDownloadError, progress); }
    static void EmitRetryRequest(const DTOProgress& progress) { bus().emit(&L::onRetryRequest, progress); }
    static void EmitIsUnzipping(const std::string& id) { bus().emit(&L::onIsUnzipping, id); }
    static void EmitTimeout(const std::string& id) { bus().emit(&L::onTimeout, id); }

    static void EmitDownloadListSuccessfullyRequested(const std::string& id, const std::string& folder,
                                                      const BSDownloads& files) {
        bus().emit(&L::onDownloadListSuccessfullyRequested, id, folder, files);
    }
    static void EmitDownloadListError(const std::string& id) { bus().emit(&L::onDownloadListError, id); }

    static void EmitInternetConnectivityChanged(bool connected) {
        bus().emit(&L::onInternetConnectivityChanged, connected);
    }
    static void EmitConnectionWeaknessChanged(bool weak) {
        bus().emit(&L::onConnectionWeaknessChanged, weak);
    }
    static void EmitConnectionWeaknessMonitoringFinished() {
        bus().emit(&L::onConnectionWeaknessMonitoringFinished);
    }
};

} // namespace pagemoor
