package org.pagemoor.desktop;

import java.util.Map;
import java.util.TreeMap;
import java.util.function.Consumer;

/** Boxes that the reader answers, while the picture behind them goes on. */
public final class Dialogs {
    private static final Map<Integer, Consumer<Boolean>> open = new TreeMap<>();
    private static int last = 0;

    private Dialogs() {}

    static void clear() {
        open.clear();
    }

    public static void tell(String title, String text) {
        if (Desktop.hasWindow()) ask(title, text, "OK", "", confirmed -> {});
    }

    /** Nothing takes it away but the end of the program. */
    public static void tellForGood(String title, String text) {
        if (Desktop.hasWindow()) ask(title, text, "", "", confirmed -> {});
    }

    /**
     * The answer comes later, and only once. Without a window the setting "dialogs" gives it: "accept", "reject", or
     * "hold" until somebody answers.
     */
    public static void ask(String title, String text, String confirm, String cancel, Consumer<Boolean> answer) {
        open.put(++last, answer);
        if (Desktop.hasWindow()) {
            Window.ask(last, title, text, confirm, cancel);
            return;
        }
        String setting = Desktop.setting("dialogs", "accept");
        if (!setting.equals("hold")) answer(last, setting.equals("accept"));
    }

    /** Answers the dialog of that number; nothing when it has its answer. */
    public static void answer(int number, boolean confirmed) {
        Consumer<Boolean> answer = open.remove(number);
        if (answer != null) Desktop.post(() -> answer.accept(confirmed));
    }

    /** Answers the one that has waited longest. */
    public static void answerNext(boolean confirmed) {
        if (!open.isEmpty()) answer(open.keySet().iterator().next(), confirmed);
    }
}
