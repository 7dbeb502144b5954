#pragma once

namespace pagemoor {

/// What the store tells the reader when something does not work, in the words of the running book.
class StoreMessages {
public:
    static void showNotAvailableMessage();
    /// There is no connection to download with.
    static void showDownloadErrorMessage();
    /// Something that was to come did not, or not whole.
    static void showMessageDownloadIntegrityError();
    /// What the server says cannot be used.
    static void showGeneralConnectionError();
    /// The app is too old for the title, or for the server.
    static void showBSNeedUpdateMessage();
    static void showImportantUpdatesMessage();
    static void showMessageErrorLoadingTitle();
    /// A title that was there cannot be opened.
    static void showProblemWithResourcesMessage();
    /// The server does not prove who it is, mostly because the device's date is wrong.
    static void onSSLPeerUnverifiedException();
};

} // namespace pagemoor
