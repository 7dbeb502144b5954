package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.FileVisitOption;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.attribute.FileTime;
import java.util.ArrayList;
import java.util.List;
import java.util.stream.Stream;
import org.json.JSONArray;
import org.json.JSONObject;

/** What the servers of the store know: a folder "catalogue" with replies, and a bucket of files to download. */
public final class Catalogue {
    /** A file as listings tell of it. The library reads the fields by name. */
    public static final class Listed {
        public final String m_name;
        public final long m_size;
        public final String m_etag;

        private Listed(String name, Path file) throws IOException {
            m_name = name;
            m_size = Files.size(file);
            m_etag = edition(file);
        }
    }

    private Catalogue() {}

    private static Path catalogue() {
        return Desktop.data().resolve("catalogue");
    }

    private static Path bucket() {
        return catalogue().resolve("bucket");
    }

    /** The first of the files that is there; the fallback when none is. */
    public static String reply(String fallback, String... names) {
        for (String name : names) {
            Path file = Desktop.below(catalogue(), name);
            if (file == null || !Files.isRegularFile(file)) continue;
            try {
                return Files.readString(file);
            } catch (IOException e) {
                System.err.println(file + " cannot be read: " + e);
            }
        }
        return fallback;
    }

    /** A file of the bucket; null when there is none. */
    static Path find(String name) throws IOException {
        Path path = Desktop.below(bucket(), name);
        return path == null || Files.isRegularFile(path) ? path : packed(path);
    }

    /** A package may lie in the bucket as a folder, or links, with what goes into it. Null for what is none. */
    private static synchronized Path packed(Path folder) throws IOException {
        if (!folder.toString().endsWith(".obb") || !Files.isDirectory(folder)) return null;
        Path archive = catalogue().resolve("packed").resolve(bucket().relativize(folder));
        try (Stream<Path> all = Files.walk(folder, FileVisitOption.FOLLOW_LINKS)) {
            FileTime packed = Files.exists(archive) ? Files.getLastModifiedTime(archive) : FileTime.fromMillis(0);
            for (Path path : (Iterable<Path>) all::iterator) {
                if (Files.getLastModifiedTime(path).compareTo(packed) < 0) continue;
                Archive.pack(folder, archive);
                break;
            }
        }
        return archive;
    }

    /** Changes with what the file holds. */
    static String edition(Path file) throws IOException {
        return Long.toHexString(Archive.sum(file));
    }

    /** The files of a folder of the bucket, by their whole names; null when there is no such folder. */
    public static Listed[] list(String name) {
        Path folder = Desktop.below(bucket(), name);
        if (folder == null || !Files.isDirectory(folder) || name.contains("/obb/") && isWithheld(name)) return null;
        String start = name.endsWith("/") ? name : name + "/";
        try (Stream<Path> all = Files.list(folder)) {
            List<Listed> listed = new ArrayList<>();
            for (Path path : (Iterable<Path>) all.sorted()::iterator) {
                String file = start + path.getFileName();
                Path content = find(file);
                if (content != null) listed.add(new Listed(file, content));
            }
            return listed.toArray(Listed[]::new);
        } catch (IOException e) {
            System.err.println(folder + " cannot be listed: " + e);
            return null;
        }
    }

    /** A title with a price comes only to who has bought it. */
    private static boolean isWithheld(String folder) {
        String bundle = folder.substring(0, folder.indexOf('/'));
        try {
            return titles().stream().anyMatch(title ->
                    title.optString("bundleName", "").equals(bundle) && title.opt("isInAppPurchase") == Boolean.TRUE
                            && Float.parseFloat(title.optString("price", "0")) > 0
                            && !Billing.isOwned(title.optString("inAppId", "")));
        } catch (RuntimeException e) {
            return false; // a list that cannot be read asks for no money
        }
    }

    private static List<JSONObject> titles() {
        JSONObject reply = new JSONObject(reply("{}", "products/default.json"));
        return reply.opt("content") instanceof JSONObject content && content.opt("list") instanceof JSONArray list
                ? list.elements().stream().map(JSONObject.class::cast).toList() : List.of();
    }

    /** The titles that are sold as one; none for what is a title itself. */
    static List<String> collection(String sku) {
        if (!sku.contains(".fullcollection.")) return List.of();
        return titles().stream().map(title -> title.optString("inAppId", "")).toList();
    }

    /** -1 for what the store does not sell. */
    public static float price(String sku) {
        return Desktop.store("prices").get(sku, -1f);
    }
}
