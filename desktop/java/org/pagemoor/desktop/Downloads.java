package org.pagemoor.desktop;

import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.ArrayDeque;
import java.util.Deque;
import java.util.zip.ZipEntry;
import java.util.zip.ZipInputStream;
import org.pagemoor.lib.jni.PMDownloadControllerJni;

/** Fetches files from the catalogue, one after the other and a piece in every frame, as a network would. */
public final class Downloads {
    private static final int PIECE = 1 << 20;

    /** What the library is told of a file. It reads the fields by name. */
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

        private InputStream from;
        private OutputStream to;
        private Path unfinished;
        private Path target;
    }

    private static final Deque<Download> queue = new ArrayDeque<>();

    private Downloads() {}

    static void clear() {
        queue.forEach(Downloads::close);
        queue.clear();
    }

    /** What need not wait in the queue is next. */
    public static void add(Download download, boolean queued) {
        Path source = Catalogue.inBucket(download.m_downloadFile);
        try {
            download.m_downloadSize = source == null ? 0 : Files.size(source);
        } catch (IOException e) {
            download.m_downloadSize = 0;
        }
        Desktop.post(() -> {
            PMDownloadControllerJni.doEmitDownloadWaitingInQueueToStart(download);
            if (queued || queue.isEmpty()) queue.addLast(download);
            else insertSecond(download);
        });
    }

    private static void insertSecond(Download download) {
        Download first = queue.removeFirst();
        queue.addFirst(download);
        queue.addFirst(first);
    }

    public static boolean isWaiting(String id) {
        return queue.stream().anyMatch(download -> download.m_isInQueue && download.m_downloadId.equals(id));
    }

    /** One piece further. */
    static void step() {
        Download download = queue.peek();
        if (download == null) return;
        try {
            if (download.m_isInQueue) start(download);
            else if (move(download)) PMDownloadControllerJni.doEmitDownloadProgress(download);
            else finish(download);
        } catch (IOException e) {
            System.err.println(download.m_downloadFile + " cannot be downloaded: " + e.getMessage());
            end(download);
            PMDownloadControllerJni.doEmitDownloadError(download);
        }
    }

    private static void start(Download download) throws IOException {
        download.m_isInQueue = false;
        Path source = Catalogue.inBucket(download.m_downloadFile);
        download.target = Desktop.below(Desktop.files(), download.m_destinationPath);
        if (source == null || download.target == null) throw new IOException("there is no such file or place");
        Files.createDirectories(download.target.getParent());
        download.unfinished = download.target.resolveSibling(download.target.getFileName() + ".part");
        download.from = Files.newInputStream(source);
        download.to = Files.newOutputStream(download.unfinished);
        PMDownloadControllerJni.doEmitDownloadStarted(download);
    }

    /** False at the end of the file. */
    private static boolean move(Download download) throws IOException {
        if (!Desktop.isOnline()) throw new IOException("the network is gone");
        byte[] piece = download.from.readNBytes(PIECE);
        download.to.write(piece);
        download.m_downloadProgress += piece.length;
        download.m_curDownloadProgressLength = download.m_downloadProgress;
        return piece.length > 0;
    }

    private static void finish(Download download) throws IOException {
        download.to.close();
        Files.move(download.unfinished, download.target, StandardCopyOption.REPLACE_EXISTING);
        if (download.target.toString().endsWith(".obb")) unpack(download.target);
        end(download);
        PMDownloadControllerJni.doEmitDownloadFinished(download);
    }

    private static void end(Download download) {
        close(download);
        queue.remove(download);
    }

    private static void close(Download download) {
        try {
            if (download.from != null) download.from.close();
            if (download.to != null) download.to.close();
            if (download.unfinished != null) Files.deleteIfExists(download.unfinished);
        } catch (IOException e) {
            System.err.println(download.unfinished + " stays behind: " + e.getMessage());
        }
    }

    /** Beside the package. An entry that would land elsewhere spoils all of it. */
    private static void unpack(Path archive) throws IOException {
        Path folder = archive.getParent();
        try (ZipInputStream entries = new ZipInputStream(Files.newInputStream(archive))) {
            for (ZipEntry entry; (entry = entries.getNextEntry()) != null;) {
                Path file = Desktop.below(folder, entry.getName());
                if (file == null) throw new IOException("the package leaves its folder: " + entry.getName());
                if (entry.isDirectory()) continue;
                Files.createDirectories(file.getParent());
                Files.copy(entries, file, StandardCopyOption.REPLACE_EXISTING);
            }
        }
    }
}
