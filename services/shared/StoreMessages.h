#pragma once

namespace pagemoor {

/// Shows error messages of the store to the reader.
class StoreMessages {
public:
    /// Reports that a title is not available yet.
    static void showNotAvailableMessage();
    /// Reports that a title cannot be downloaded, usually because there is no connection.
    static void showDownloadErrorMessage();
    /// Reports that a download has failed.
    static void showMessageDownloadIntegrityError();
    /// Reports that the server has not sent the files of a title.
    static void showGeneralConnectionError();
    /// Reports that the title or the server needs a newer version of the app.
    static void showBSNeedUpdateMessage();
    /// Reports that a title may have an update, and asks the reader to check the connection.
    static void showImportantUpdatesMessage();
    /// Reports that the description of a title cannot be loaded from the store.
    static void showMessageErrorLoadingTitle();
    /// Reports that a downloaded title cannot be opened.
    static void showProblemWithResourcesMessage();
    /// Reports that the server has an invalid certificate. The usual reason is a wrong date on the device.
    static void onSSLPeerUnverifiedException();
};

} // namespace pagemoor
