package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.FileVisitOption;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.attribute.FileTime;
import java.util.ArrayList;
import java.util.Collection;
import java.util.LinkedHashMap;
import java.util.List;
import java.util.Map;
import java.util.Set;
import java.util.concurrent.ConcurrentHashMap;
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

    /** The one that was asked for last. */
    private static volatile String readersList = "";
    private static final Set<String> told = ConcurrentHashMap.newKeySet();

    private Catalogue() {}

    /** The titles for a country and a language; the fallback when the store has no list at all. */
    public static String products(String fallback, String location, String language) {
        readersList = "products/" + location + "_" + language + ".json";
        return reply(fallback, readersList, "products/default.json");
    }

    /** What the store tells about a title. */
    public static String details(String fallback, String name) {
        String details = reply(fallback, name);
        if (details.equals(fallback)) tell("The store tells nothing about this title in " + catalogue().resolve(name));
        return details;
    }

    private static Path catalogue() {
        return Desktop.data().resolve("catalogue");
    }

    private static Path bucket() {
        return catalogue().resolve("bucket");
    }

    /** The first of the files that is there; the fallback when none is. */
    private static String reply(String fallback, String... names) {
        for (String name : names) {
            Path file = Desktop.below(catalogue(), name);
            if (file == null || !Files.isRegularFile(file)) continue;
            try {
                String reply = Files.readString(file);
                check(file, reply);
                return reply;
            } catch (IOException e) {
                tell(file + " cannot be read: " + e);
            }
        }
        return fallback;
    }

    private static void check(Path file, String reply) {
        try {
            new JSONObject(reply);
        } catch (IllegalArgumentException e) {
            tell(file + " cannot be read: " + e.getMessage());
        }
    }

    /** Whoever filled the store learns what is wrong with it, once. */
    private static void tell(String slip) {
        if (told.add(slip)) System.err.println(slip);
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
        if (isWithheld(name) || name.contains("/obb/") && !canBeRead(name)) return null;
        if (folder == null || !Files.isDirectory(folder)) return null;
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

    /** Whether the packages in the folder make a title, or an update of one. Else whoever filled the store is told. */
    private static boolean canBeRead(String name) {
        Path folder = Desktop.below(bucket(), name);
        if (folder == null) return false;
        String needed = name.contains("/patch") ? "assets/" : "assets/book.plist";
        try (Stream<Path> all = Files.list(folder)) {
            List<Path> packages = all.filter(path -> Transfer.isPackage(path.getFileName().toString())).toList();
            for (Path each : packages) {
                String stray = Archive.findStray(each);
                if (stray == null) continue;
                tell("Nobody gets this title, for " + stray + " lies beside assets/ and would be lost: " + each);
                return false;
            }
            for (Path each : packages) if (Archive.holds(each, needed)) return true;
            tell("Nobody can read this title, for none of its packages has " + needed + ": " + folder);
        } catch (IOException e) {
            tell("The store offers a title, or an update, without its files: " + folder);
        }
        return false;
    }

    /** Nobody pays for what cannot come. What no list names is no title. */
    static boolean canDeliver(String sku) {
        Stream<JSONObject> sold = isCollection(sku) ? missing() : titles().stream().filter(title -> id(title).equals(sku));
        return sold.allMatch(title -> canBeRead(title.optString("bundleName", "") + "/Resources/"
                + title.optString("resourcesVersion", "") + "/obb/full"));
    }

    /** A title with a price comes only to who has bought it. The first list that knows the folder says what it costs. */
    static boolean isWithheld(String name) {
        Path path = Desktop.below(bucket(), name);
        if (path == null || !name.contains("/obb/")) return false;
        String bundle = bucket().relativize(path).getName(0).toString();
        return lists().stream()
                .map(list -> read(list).stream().filter(title -> title.optString("bundleName", "").equals(bundle)).toList())
                .filter(titles -> !titles.isEmpty()).findFirst().orElse(List.of()).stream()
                .anyMatch(title -> title.opt("isInAppPurchase") != null && !Billing.isOwned(id(title))
                        && isSold(title));
    }

    /** Also when its list forgets to say so. */
    private static boolean isSold(JSONObject title) {
        if (price(title) > 0) return true;
        if (price(id(title)) <= 0) return false;
        tell("Nobody gets \"" + id(title) + "\" for nothing: its \"price\" in the list is \"" + title.optString("price", "")
                + "\", but prices.json asks " + price(id(title)));
        return true;
    }

    /** All titles, also those of one language alone. Of each the reader's own list tells, if it has it. */
    private static Collection<JSONObject> titles() {
        Map<String, JSONObject> titles = new LinkedHashMap<>();
        for (String name : lists()) for (JSONObject title : read(name)) titles.putIfAbsent(id(title), title);
        return titles.values();
    }

    /** Of two titles with one id the first counts. A list that cannot be read asks for no money. */
    private static List<JSONObject> read(String... names) {
        try {
            Object content = new JSONObject(reply("{}", names)).opt("content");
            if (content instanceof String text) content = new JSONObject(text); // some servers wrap it once more
            if (!(content instanceof JSONObject all && all.opt("list") instanceof JSONArray list)) return List.of();
            Map<String, JSONObject> titles = new LinkedHashMap<>();
            for (Object title : list.elements())
                if (title instanceof JSONObject known) titles.putIfAbsent(id(known), known);
            return List.copyOf(titles.values());
        } catch (IllegalArgumentException e) {
            return List.of();
        }
    }

    /** The reader's own first. */
    private static List<String> lists() {
        List<String> names = new ArrayList<>(List.of(readersList, "products/default.json"));
        try (Stream<Path> files = Files.list(catalogue().resolve("products"))) {
            files.map(file -> "products/" + file.getFileName()).sorted().forEach(names::add);
        } catch (IOException e) {
            // A store without lists sells no titles.
        }
        return names;
    }

    private static String id(JSONObject title) {
        return title.optString("inAppId", "");
    }

    private static float price(JSONObject title) {
        try {
            return Float.parseFloat(title.optString("price", "0"));
        } catch (NumberFormatException e) {
            return 0;
        }
    }

    private static boolean isCollection(String sku) {
        return sku.contains(".fullcollection.");
    }

    /** The titles that are sold as one; none for what is a title itself. */
    static List<String> collection(String sku) {
        return isCollection(sku) ? missing().map(Catalogue::id).toList() : List.of();
    }

    /** What the reader's list sells, and he did not buy yet. */
    private static Stream<JSONObject> missing() {
        return read(readersList, "products/default.json").stream().filter(title -> price(title) > 0
                && title.opt("available") == Boolean.TRUE && !Billing.isOwned(id(title)));
    }

    static boolean hasPrice(String sku) {
        if (price(sku) < 0) tell("Nobody can buy this title, for prices.json does not have \"" + sku + "\"");
        return price(sku) >= 0;
    }

    /** -1 for what the store does not sell. */
    public static float price(String sku) {
        return Desktop.store("prices").get(sku, -1f);
    }
}
