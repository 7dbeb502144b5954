package org.pagemoor.desktop;

import java.util.Map;
import java.util.TreeMap;
import java.util.function.Consumer;

/** Message boxes that the reader answers. The animations behind them continue. */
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

    /** Shows a message that the reader cannot close. */
    public static void showPermanentMessage(String title, String text) {
        if (Desktop.hasWindow()) ask(title, text, "", "", confirmed -> {});
    }

    /**
     * Asks the reader a question. The answer is delivered in a later frame, and only once. If the program has
     * no window, the setting "dialogs" contains the answer: "accept" or "reject". With the value "hold", the
     * dialog remains open until `answerNext` is called.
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

    /** Answers the dialog with this number. Does nothing if the dialog was already answered. */
    public static void answer(int number, boolean confirmed) {
        Consumer<Boolean> answer = open.remove(number);
        if (answer != null) Desktop.post(() -> answer.accept(confirmed));
    }

    /** Answers the oldest open dialog. */
    public static void answerNext(boolean confirmed) {
        if (!open.isEmpty()) answer(open.keySet().iterator().next(), confirmed);
    }
}
