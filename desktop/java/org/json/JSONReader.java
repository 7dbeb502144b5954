package org.json;

import java.util.ArrayList;
import java.util.List;

/** Parses JSON texts, and converts single values to JSON. */
final class JSONReader {
    private static final int DEEPEST = 200;

    private final String text;
    private int at = 0;
    private int depth = 0;

    private JSONReader(String text) {
        this.text = text;
    }

    static Object read(String text) {
        JSONReader reader = new JSONReader(text);
        Object value = reader.value();
        if (reader.next() != '\0') throw reader.wrong();
        return value;
    }

    static String written(Object value) {
        if (!(value instanceof String text)) return String.valueOf(value);
        StringBuilder quoted = new StringBuilder(text.length() + 2).append('"');
        int from = 0;
        for (int i = 0; i < text.length(); i++) {
            char c = text.charAt(i);
            // A surrogate is only half of a character. It is escaped, because it cannot be written as UTF-8.
            boolean unprintable = c < ' ' || Character.isSurrogate(c);
            if (!unprintable && c != '"' && c != '\\') continue;
            quoted.append(text, from, i).append(unprintable ? String.format("\\u%04x", (int) c) : "\\" + c);
            from = i + 1;
        }
        return quoted.append(text, from, text.length()).append('"').toString();
    }

    private IllegalArgumentException wrong() {
        return new IllegalArgumentException("invalid JSON in line "
                + (1 + text.substring(0, at).chars().filter(c -> c == '\n').count()));
    }

    /**
     * Returns the next character that is not white space, without skipping it. Returns zero at the end of the
     * text.
     */
    private char next() {
        while (at < text.length() && text.charAt(at) <= ' ') at++;
        return at < text.length() ? text.charAt(at) : '\0';
    }

    private boolean skip(char expected) {
        if (next() != expected) return false;
        at++;
        return true;
    }

    private void need(char expected) {
        if (!skip(expected)) throw wrong();
    }

    private Object value() {
        if (++depth > DEEPEST) throw wrong();
        Object value = switch (next()) {
            case '{' -> object();
            case '[' -> array();
            case '"' -> string();
            default -> word();
        };
        depth--;
        return value;
    }

    private JSONObject object() {
        JSONObject object = new JSONObject();
        need('{');
        if (skip('}')) return object;
        do {
            if (next() != '"') throw wrong();
            String name = string();
            need(':');
            Object value = value();
            if (value != null) object.members().put(name, value);
        } while (skip(','));
        need('}');
        return object;
    }

    private JSONArray array() {
        List<Object> elements = new ArrayList<>();
        need('[');
        if (skip(']')) return new JSONArray(elements);
        do elements.add(value());
        while (skip(','));
        need(']');
        return new JSONArray(elements);
    }

    private String string() {
        StringBuilder value = new StringBuilder();
        need('"');
        while (at < text.length()) {
            char c = text.charAt(at++);
            if (c == '"') return value.toString();
            value.append(c == '\\' ? escaped() : c);
        }
        throw wrong();
    }

    private char escaped() {
        if (at >= text.length()) throw wrong();
        char c = text.charAt(at++);
        switch (c) {
            case 'n': return '\n';
            case 't': return '\t';
            case 'r': return '\r';
            case 'b': return '\b';
            case 'f': return '\f';
            case 'u':
                if (at + 4 > text.length()) throw wrong();
                at += 4;
                return (char) Integer.parseInt(text, at - 4, at, 16);
            default: return c;
        }
    }

    private Object word() {
        int start = at;
        while (at < text.length() && ",]}: \t\r\n".indexOf(text.charAt(at)) < 0) at++;
        String word = text.substring(start, at);
        switch (word) {
            case "true": return true;
            case "false": return false;
            case "null": return null;
            default:
        }
        try {
            return word.matches("-?\\d{1,18}") ? (Object) Long.valueOf(word) : Double.valueOf(word);
        } catch (NumberFormatException e) {
            throw wrong();
        }
    }
}
