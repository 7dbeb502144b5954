package org.pagemoor.lib.jni;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.List;
import java.util.stream.Stream;
import org.pagemoor.desktop.Catalogue;
import org.pagemoor.desktop.Desktop;
import org.pagemoor.desktop.Downloads;
import org.pagemoor.desktop.Network;

/**
 * Manages the files of titles on the device. It only changes files in the folder in which the app may write.
 */
public final class PMResourceManagerJni {
    private PMResourceManagerJni() {}

    public static native void callbackOnDownloadListSuccessfullyRequested(String id, String folder, Object[] files);

    public static native void callbackOnDownloadListError(String id);

    public static void deleteContent(String name) {
        Path path = Desktop.below(Desktop.files(), name);
        if (path == null) return;
        try {
            Desktop.remove(path);
        } catch (IOException e) {
            System.err.println(path + " cannot be deleted: " + e);
        }
    }

    public static void copyFile(String name, String source, String folder) {
        Path from = Desktop.readable(source);
        Path to = Desktop.below(Desktop.files(), folder + "/" + name);
        if (from != null && to != null) Desktop.copy(from, to);
    }

    private static List<String> names(String folder) {
        Path path = Desktop.readable(folder);
        if (path == null || !Files.isDirectory(path)) return List.of();
        try (Stream<Path> files = Files.list(path)) {
            return files.filter(Files::isRegularFile).map(file -> file.getFileName().toString())
                    .filter(name -> !name.endsWith(".part")).sorted().toList(); // skips incomplete downloads
        } catch (IOException e) {
            return List.of();
        }
    }

    /** Returns the files in a folder. Each path begins with the given name of the folder. */
    public static String[] listFilesInFolder(String folder) {
        String start = folder.endsWith("/") ? folder : folder + "/";
        return names(folder).stream().map(start::concat).toArray(String[]::new);
    }

    /** Returns the names of the files, without the folder. */
    public static String[] listFilesInFolderWithExtension(String folder, String extension) {
        String end = extension.startsWith(".") ? extension : "." + extension;
        return names(folder).stream().filter(name -> name.endsWith(end)).toArray(String[]::new);
    }

    // --- Requests to the store
    public static void listFilesInFolderAsync(String id, String folder) {
        Network.ask(folder, null, () -> Catalogue.list(folder), files -> {
            if (files == null) callbackOnDownloadListError(id);
            else callbackOnDownloadListSuccessfullyRequested(id, folder, files);
        });
    }

    public static void downloadContent(String file, String destination, boolean queued, String id, boolean update,
            float part, int parts, int resourceVersion, String etag) {
        Downloads.Download download = new Downloads.Download();
        download.m_downloadFile = file;
        download.m_destinationPath = destination;
        download.m_downloadId = id;
        download.m_isUpdate = update;
        download.m_downloadPart = part;
        download.m_downloadParts = parts;
        download.m_resourceVersion = resourceVersion;
        Downloads.add(download, queued);
    }

    public static boolean isWaitingInQueueForDownload(String id) {
        return Downloads.isWaiting(id);
    }
}
