package org.pagemoor.lib.jni;

/**
 * Notifications about the progress of downloads. `download` can be an object of any class whose fields have
 * the same names and types as the fields of Downloads.Download. The app must copy the parameters of
 * `PMResourceManagerJni.downloadContent` to these fields. `m_downloadSize` and `m_downloadProgress` are
 * numbers of bytes. If the app continues the download of a title after a restart, it must report all packages
 * of the title, also those that were finished before.
 */
public final class PMDownloadControllerJni {
    private PMDownloadControllerJni() {}

    public static native void doEmitDownloadWaitingInQueueToStart(Object download);

    public static native void doEmitDownloadStarted(Object download);

    /**
     * Must be called at least once a minute during a download. Otherwise the reader sees an error message.
     * When a package is complete, `m_downloadProgress` must be equal to `m_downloadSize`. No further calls
     * are then necessary while the app unpacks the package.
     */
    public static native void doEmitDownloadProgress(Object download);

    /**
     * Must be called for each package of a title, after the package was unpacked. Before the call for the
     * last package, all files of the title must be in their final folder.
     */
    public static native void doEmitDownloadFinished(Object download);

    /**
     * Must only be called when the app has given up the download. The library then ignores the other packages
     * of the title.
     */
    public static native void doEmitDownloadError(Object download);

    public static native void doEmitInternetConnectivityChanged(boolean connected);
}
