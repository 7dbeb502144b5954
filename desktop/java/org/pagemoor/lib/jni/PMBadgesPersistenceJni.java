package org.pagemoor.lib.jni;

import java.util.ArrayList;
import java.util.LinkedHashMap;
import java.util.List;
import java.util.Map;
import org.json.JSONArray;
import org.json.JSONObject;
import org.pagemoor.desktop.Desktop;
import org.pagemoor.desktop.Json;
import org.pagemoor.lib.util.badge.SerializableDTOBadge;

/** Stores the badges that titles offer, and the badges that the reader has earned. */
public final class PMBadgesPersistenceJni {
    private PMBadgesPersistenceJni() {}

    private static JSONObject written(SerializableDTOBadge badge) {
        JSONObject object = new JSONObject();
        Json.put(object, "id", badge.m_id);
        Json.put(object, "path", badge.m_path);
        Json.put(object, "names", new JSONObject(badge.m_names));
        Json.put(object, "notEarnedImagePath", badge.m_notEarnedImagePath);
        return object;
    }

    private static SerializableDTOBadge read(Object stored) {
        JSONObject object = stored instanceof JSONObject o ? o : new JSONObject();
        Map<String, String> names = new LinkedHashMap<>();
        if (object.opt("names") instanceof JSONObject all)
            all.keys().forEachRemaining(language -> names.put(language, all.optString(language)));
        return new SerializableDTOBadge(object.optString("id", ""), object.optString("path", ""), names,
                object.optString("notEarnedImagePath", ""));
    }

    /** The library does not call this method. */
    public static void persistList(String productId, List<SerializableDTOBadge> badges) {
        Desktop.store("badges").set("offered", productId,
                new JSONArray(badges.stream().map(PMBadgesPersistenceJni::written).toList()));
    }

    public static Map<String, List<SerializableDTOBadge>> getPersistedBadges() {
        Map<String, List<SerializableDTOBadge>> all = new LinkedHashMap<>();
        JSONObject offered = Desktop.store("badges").get("offered", new JSONObject());
        offered.keys().forEachRemaining(productId -> {
            if (offered.opt(productId) instanceof JSONArray list)
                all.put(productId, Json.elements(list).stream().map(PMBadgesPersistenceJni::read).toList());
        });
        return all;
    }

    public static String[] getIdsArray(Map<String, ?> map) {
        return map == null ? new String[0] : map.keySet().toArray(String[]::new);
    }

    public static SerializableDTOBadge[] getListForId(Map<String, List<SerializableDTOBadge>> map, String id) {
        return (map == null ? List.<SerializableDTOBadge>of() : map.getOrDefault(id, List.of()))
                .toArray(SerializableDTOBadge[]::new);
    }

    public static String getNameForLanguage(Map<String, String> names, String language) {
        return names == null ? "" : names.getOrDefault(language, "");
    }

    private static List<Object> earned(String productId) {
        return new ArrayList<>(Json.elements(Desktop.store("badges").get("earned", productId, new JSONArray())));
    }

    public static void earnBadge(String productId, String id) {
        List<Object> ids = earned(productId);
        if (ids.contains(id)) return;
        ids.add(id);
        Desktop.store("badges").set("earned", productId, new JSONArray(ids));
    }

    public static boolean userOwnsBadge(String productId, String id) {
        return earned(productId).contains(id);
    }

    public static void resetOwnedBadges(String productId) {
        Desktop.store("badges").set("earned", productId, new JSONArray());
    }
}
