package org.json;

import java.util.LinkedHashMap;
import java.util.Map;

/** An object as JSON texts have it: names in their order, with texts, numbers, truths, objects and arrays. */
public final class JSONObject {
    private final Map<String, Object> members = new LinkedHashMap<>();

    public JSONObject() {}

    /** Throws IllegalArgumentException for a text that is no object. */
    public JSONObject(String text) {
        if (!(JSONReader.read(text) instanceof JSONObject object)) throw new IllegalArgumentException("no JSON object");
        members.putAll(object.members);
    }

    public Map<String, Object> members() {
        return members;
    }

    public Object opt(String name) {
        return members.get(name);
    }

    /** Everything can be read as a text. */
    public String optString(String name, String fallback) {
        Object value = members.get(name);
        return value == null ? fallback : value.toString();
    }

    @Override
    public String toString() {
        StringBuilder text = new StringBuilder("{");
        members.forEach((name, value) -> {
            text.append(text.length() == 1 ? "\n" : ",\n").append(JSONReader.written(name)).append(": ");
            text.append(JSONReader.written(value));
        });
        return text.append(members.isEmpty() ? "}" : "\n}").toString();
    }
}
