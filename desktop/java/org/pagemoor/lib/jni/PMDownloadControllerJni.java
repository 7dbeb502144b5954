package org.pagemoor.lib.jni;

/**
 * Notifications about the progress of downloads. The parameter must be an object with the fields of
 * Downloads.Download.
 */
public final class PMDownloadControllerJni {
    private PMDownloadControllerJni() {}

    public static native void doEmitDownloadWaitingInQueueToStart(Object download);

    public static native void doEmitDownloadStarted(Object download);

    public static native void doEmitDownloadProgress(Object download);

    public static native void doEmitDownloadFinished(Object download);

    public static native void doEmitDownloadError(Object download);

    public static native void doEmitInternetConnectivityChanged(boolean connected);
}
