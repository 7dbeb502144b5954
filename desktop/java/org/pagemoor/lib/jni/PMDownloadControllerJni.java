package org.pagemoor.lib.jni;

/** How a download gets on. Told with an object that has the fields of one. */
public final class PMDownloadControllerJni {
    private PMDownloadControllerJni() {}

    public static native void doEmitDownloadWaitingInQueueToStart(Object download);

    public static native void doEmitDownloadStarted(Object download);

    public static native void doEmitDownloadProgress(Object download);

    public static native void doEmitDownloadFinished(Object download);

    public static native void doEmitDownloadError(Object download);

    public static native void doEmitInternetConnectivityChanged(boolean connected);
}
