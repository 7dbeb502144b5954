package org.json;

import java.util.ArrayList;
import java.util.List;
import java.util.stream.Collectors;

public final class JSONArray {
    private final List<Object> elements;

    public JSONArray() {
        this(new ArrayList<>());
    }

    public JSONArray(List<?> elements) {
        this.elements = new ArrayList<>(elements);
    }

    /** Throws an IllegalArgumentException if the text is not a JSON array. */
    public JSONArray(String text) {
        if (!(JSONReader.read(text) instanceof JSONArray array)) throw new IllegalArgumentException("the text is not "
                + "a JSON array");
        elements = array.elements;
    }

    public List<Object> elements() {
        return elements;
    }

    public int length() {
        return elements.size();
    }

    public String getString(int index) {
        return index < 0 || index >= elements.size() ? "" : String.valueOf(elements.get(index));
    }

    @Override
    public String toString() {
        return elements.stream().map(JSONReader::written).collect(Collectors.joining(", ", "[", "]"));
    }
}
