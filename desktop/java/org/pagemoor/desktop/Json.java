package org.pagemoor.desktop;

import java.util.List;
import java.util.stream.IntStream;
import org.json.JSONArray;
import org.json.JSONException;
import org.json.JSONObject;

/** Functions for JSON texts and values. */
public final class Json {
    private Json() {}

    /**
     * Parses a JSON object. If the text is invalid, throws an exception that names the line and the mistake. The
     * constructor of JSONObject alone is not enough, because it accepts many mistakes, such as a missing quote.
     */
    static JSONObject parse(String text) throws JSONException {
        String mistake = describeMistake(text);
        if (mistake != null) throw new JSONException(mistake);
        return new JSONObject(text);
    }

    /** Returns the first mistake and its line, or null if the text is a valid JSON object. */
    static native String describeMistake(String text);

    /** Sets a member of an object. Throws an IllegalArgumentException if the value is an infinite number or NaN. */
    public static void put(JSONObject object, String name, Object value) {
        try {
            object.put(name, value);
        } catch (JSONException e) {
            throw new IllegalArgumentException(e);
        }
    }

    public static List<Object> elements(JSONArray array) {
        return IntStream.range(0, array.length()).mapToObj(array::opt).toList();
    }
}
