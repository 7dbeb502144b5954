package org.pagemoor.desktop;

import java.nio.file.Path;
import java.util.ArrayList;
import java.util.HashMap;
import java.util.List;
import java.util.Map;

/**
 * Plays music, narration and sound effects. This class selects the sounds and their volumes. The desktop
 * program decodes the sounds and plays them.
 */
public final class Sounds {
    /** A channel for music or narration. It plays one sound at a time. */
    public static final class Track {
        private int playing = 0;
        private float gain = 0.6f;

        private Track() {}

        public void play(String name, boolean loop) {
            stop();
            playing = start(name, loop, gain);
        }

        public void stop() {
            Sounds.stop(playing);
            playing = 0;
        }

        public void pause() {
            Sounds.pause(playing);
        }

        public void resume() {
            Sounds.resume(playing);
        }

        public void rewind() {
            Sounds.rewind(playing);
        }

        public boolean isPlaying() {
            return Sounds.isPlaying(playing);
        }

        public float gain() {
            return gain;
        }

        public void setGain(float value) {
            gain = value;
            Sounds.setGain(playing, value);
        }
    }

    public static Track music = new Track();
    public static Track narration = new Track();
    /** The track for the sound that the reader has recorded. */
    public static Track recording = new Track();

    /**
     * The paths of the loaded files, by the names with which the app has requested them. The path is stored,
     * because the same name refers to another file when another book is open.
     */
    private static final Map<String, String> loaded = new HashMap<>();
    private static final Map<String, List<Integer>> effects = new HashMap<>();
    private static float effectsGain = 0.6f;

    private Sounds() {}

    static void clear() {
        end();
        music = new Track();
        narration = new Track();
        recording = new Track();
        loaded.clear();
        effects.clear();
        effectsGain = 0.6f;
    }

    public static void preload(String name) {
        Path file = Desktop.findMedia(name);
        if (file == null) return;
        loaded.put(name, file.toString());
        load(file.toString());
    }

    private static int start(String name, boolean loop, float gain) {
        Path file = Desktop.findMedia(name);
        return file == null ? 0 : play(file.toString(), loop, gain);
    }

    public static int playEffect(String name, boolean loop) {
        int id = start(name, loop, effectsGain);
        List<Integer> same = effects.computeIfAbsent(name, n -> new ArrayList<>());
        same.removeIf(old -> !isPlaying(old));
        if (id != 0) same.add(id);
        return id;
    }

    public static void stopEffect(String name) {
        effects.getOrDefault(name, List.of()).forEach(Sounds::stop);
        effects.remove(name);
    }

    public static void unloadEffect(String name) {
        stopEffect(name);
        String file = loaded.remove(name);
        if (file != null) unload(file);
    }

    public static void pauseEffects() {
        effects.values().forEach(same -> same.forEach(Sounds::pause));
    }

    public static void resumeEffects() {
        effects.values().forEach(same -> same.forEach(Sounds::resume));
    }

    public static void stopEffects() {
        List.copyOf(effects.keySet()).forEach(Sounds::stopEffect);
    }

    public static float effectsGain() {
        return effectsGain;
    }

    public static void setEffectsGain(float gain) {
        effectsGain = gain;
    }

    public static float duration(String name) {
        Path file = Desktop.findMedia(name);
        return file == null ? -1 : seconds(file.toString());
    }

    // Implemented by the desktop program. Every playing sound has an id greater than 0. Calls with other ids
    // are ignored.
    private static native void load(String file);

    private static native void unload(String file);

    private static native int play(String file, boolean loop, float gain);

    public static native void stop(int id);

    public static native void pause(int id);

    public static native void resume(int id);

    private static native void rewind(int id);

    private static native void setGain(int id, float gain);

    private static native boolean isPlaying(int id);

    /** Returns the duration of a sound file, or -1 if it is unknown. */
    private static native float seconds(String file);

    /** Stops all sounds and unloads all files. */
    public static native void end();
}
