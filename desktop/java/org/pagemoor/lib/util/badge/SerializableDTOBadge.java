package org.pagemoor.lib.util.badge;

import java.util.Map;

/** A badge as it is saved. It has a name for each language. */
public final class SerializableDTOBadge {
    public String m_id;
    public String m_path;
    public Map<String, String> m_names;
    public String m_notEarnedImagePath;

    public SerializableDTOBadge(String id, String path, Map<String, String> names, String notEarnedImagePath) {
        m_id = id;
        m_path = path;
        m_names = names;
        m_notEarnedImagePath = notEarnedImagePath;
    }
}
