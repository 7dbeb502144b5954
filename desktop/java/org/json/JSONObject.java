package org.json;

import java.util.LinkedHashMap;
import java.util.Map;

/**
 * A JSON object. Its members keep their order. Their values are texts, numbers, booleans, objects and arrays.
 */
public final class JSONObject {
    private final Map<String, Object> members = new LinkedHashMap<>();

    public JSONObject() {}

    /** Throws an IllegalArgumentException if the text is not a JSON object. */
    public JSONObject(String text) {
        if (!(JSONReader.read(text) instanceof JSONObject object)) throw new IllegalArgumentException("the text is "
                + "not a JSON object");
        members.putAll(object.members);
    }

    public Map<String, Object> members() {
        return members;
    }

    public Object opt(String name) {
        return members.get(name);
    }

    /** Returns a value of any type as text. */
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
