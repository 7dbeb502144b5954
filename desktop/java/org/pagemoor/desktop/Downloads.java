package org.pagemoor.desktop;

import java.io.IOException;
import java.util.ArrayList;
import java.util.Comparator;
import java.util.List;
import java.util.Optional;
import java.util.concurrent.ExecutionException;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Future;
import org.pagemoor.lib.jni.PMDownloadControllerJni;

/** Downloads files from the store, one after the other, and reports the progress to the library. */
public final class Downloads {
    /** The state of a download. The library reads these fields by their names. */
    public static final class Download {
        public String m_downloadFile;
        public String m_downloadId;
        public String m_destinationPath;
        public String m_mimeType = "";
        public int m_resourceVersion;
        public int m_downloadParts;
        public boolean m_isUpdate;
        public boolean m_isInQueue = true;
        public boolean m_userCanceled = false;
        public float m_downloadPart;
        public long m_downloadSize;
        public double m_downloadProgress;
        public double m_curDownloadProgressLength;
        /**
         * Whether the reader still had to buy the title when the app requested the file. The value is stored at
         * the request, because a reader who logs off before the download begins must still receive the title.
         */
        private boolean isPurchaseMissing;
        /** Whether the file is urgent. The download of a package is interrupted for urgent files. */
        private boolean isUrgent;

        private boolean isSame(Download other) {
            return m_downloadId.equals(other.m_downloadId) && m_downloadFile.equals(other.m_downloadFile)
                    && m_destinationPath.equals(other.m_destinationPath);
        }

        /**
         * Returns whether both files are packages of the same title. Packages of an update are in another
         * folder, so they do not count as packages of the complete title.
         */
        private boolean isPartOfSameTitle(Download other) {
            return m_downloadId.equals(other.m_downloadId) && Transfer.isPackage(m_downloadFile)
                    && Transfer.isPackage(other.m_downloadFile) && folder().equals(other.folder());
        }

        private String folder() {
            return m_downloadFile.substring(0, m_downloadFile.lastIndexOf('/') + 1);
        }
    }

    private static final ExecutorService worker = Desktop.worker("downloads");
    private static final List<Download> queue = new ArrayList<>();
    /** The current or last transfer. It is null before the first download begins. */
    private static Transfer transfer;
    private static Future<Transfer.Stage> work;

    private Downloads() {}

    static void clear() {
        queue.clear();
        if (work == null) return;
        try {
            work.get();
            transfer.stop();
        } catch (ExecutionException | InterruptedException e) {
            System.err.println("A download has failed while the app was closing: " + e.getMessage());
        }
        work = null;
    }

    /** Adds a file to the queue. If the file is already in the queue, its position does not change. */
    public static void add(Download download, boolean queued) {
        download.isPurchaseMissing = Catalogue.isPurchaseMissing(download.m_downloadFile);
        download.isUrgent = !queued;
        Desktop.post(() -> {
            PMDownloadControllerJni.doEmitDownloadWaitingInQueueToStart(download);
            if (queue.stream().noneMatch(download::isSame)) queue.add(findQueuePosition(download, queued), download);
        });
    }

    /**
     * Returns the position at which a new download is inserted into the queue. If `queued` is false, the
     * download is urgent. It is inserted directly after the running download. If `queued` is true, a package
     * of a title is inserted after the urgent files and the waiting packages, and any other file at the end.
     */
    private static int findQueuePosition(Download download, boolean queued) {
        if (queued && !Transfer.isPackage(download.m_downloadFile)) return queue.size();
        int place = Math.min(1, queue.size());
        while (queued && place < queue.size()
                && (queue.get(place).isUrgent || Transfer.isPackage(queue.get(place).m_downloadFile))) place++;
        return place;
    }

    public static boolean isWaiting(String id) {
        return queue.stream().anyMatch(download -> download.m_isInQueue && download.m_downloadId.equals(id));
    }

    /** Processes the result of the last download step and begins the next step. Called once in each frame. */
    static void step() {
        if (work != null && Desktop.isDone(work)) report(queue.get(0));
        if (work == null) findNext().ifPresent(Downloads::begin);
    }

    /**
     * Returns the next download that can begin. The setting "troubles" can simulate a file that never
     * arrives. Such a file also blocks the other packages of its title, but no other downloads.
     */
    private static Optional<Download> findNext() {
        List<Download> silent = queue.stream()
                .filter(download -> Network.trouble(download.m_downloadFile).equals("silent")).toList();
        return queue.stream().filter(download -> !silent.contains(download)
                && silent.stream().noneMatch(download::isPartOfSameTitle)).findFirst();
    }

    private static void begin(Download download) {
        queue.remove(download);
        queue.add(0, download);
        download.m_isInQueue = false;
        // The fourth argument is true for the last package of a title. It is also true for files that belong
        // to no title.
        transfer = new Transfer(download.m_downloadFile, download.m_destinationPath, download.m_resourceVersion,
                download.m_downloadPart >= 1 || download.m_downloadId.isEmpty(), isOnlyTitle(download),
                Math.min(1024, Math.max(1, Desktop.setting("speed", 1024))) * 1024);
        if (!Network.isOnline()) fail(download, "there is no network");
        else if (!Network.trouble(download.m_downloadFile).isEmpty()) fail(download, "the store does not have it");
        else if (download.isPurchaseMissing && Catalogue.isPurchaseMissing(download.m_downloadFile))
            fail(download, "the reader has not bought the title");
        else work = worker.submit(transfer::advance);
    }

    /** Returns whether no other title is in the queue. */
    private static boolean isOnlyTitle(Download download) {
        return queue.stream().filter(other -> Transfer.isPackage(other.m_downloadFile))
                .allMatch(download::isPartOfSameTitle);
    }

    /** Returns whether the running download is a package that must wait for an urgent file. */
    private static boolean mustWaitForUrgentFile(Download download) {
        return Transfer.isPackage(download.m_downloadFile) && !download.isUrgent && queue.stream()
                .anyMatch(other -> other.isUrgent && !Network.trouble(other.m_downloadFile).equals("silent"));
    }

    private static void report(Download download) {
        Transfer.Stage stage;
        try {
            stage = work.get();
        } catch (ExecutionException | InterruptedException e) {
            fail(download, e.getCause() instanceof IOException problem ? problem.getMessage() : e.toString());
            return;
        }
        download.m_downloadSize = transfer.size();
        download.m_downloadProgress = transfer.received();
        download.m_curDownloadProgressLength = transfer.received();
        if (stage == Transfer.Stage.DONE) {
            queue.remove(0);
            work = null;
            PMDownloadControllerJni.doEmitDownloadFinished(download);
        } else if (!Network.isOnline()) {
            transfer.stop();
            fail(download, "the network connection was lost");
        } else {
            if (mustWaitForUrgentFile(download)) {
                // The download of the package continues later, and keeps the data that has already arrived.
                transfer.stop();
                work = null;
                queue.sort(Comparator.comparing(other -> !other.isUrgent)); // urgent files come first
            } else {
                work = worker.submit(transfer::advance);
            }
            if (stage == Transfer.Stage.WAITING) PMDownloadControllerJni.doEmitDownloadWaitingInQueueToStart(download);
            else if (stage == Transfer.Stage.BEGUN) PMDownloadControllerJni.doEmitDownloadStarted(download);
            else PMDownloadControllerJni.doEmitDownloadProgress(download);
        }
    }

    /**
     * Removes a failed download from the queue and reports the error. The other packages of the title are
     * removed without further errors, because an incomplete title cannot be used.
     */
    private static void fail(Download download, String reason) {
        System.err.println(download.m_downloadFile + " cannot be downloaded: " + reason);
        work = null;
        queue.remove(0);
        queue.removeIf(download::isPartOfSameTitle);
        PMDownloadControllerJni.doEmitDownloadError(download);
    }
}
