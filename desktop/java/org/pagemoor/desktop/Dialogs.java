package org.pagemoor.desktop;

import java.util.function.Consumer;

/** Boxes that the reader answers. They stand beside the picture, which goes on. */
public final class Dialogs {
    private static Consumer<Boolean> held;

    private Dialogs() {}

    static void clear() {
        held = null;
    }

    public static void tell(String title, String text) {
        if (Desktop.hasWindow()) ask(title, text, "OK", null, confirmed -> {});
    }

    /**
     * The answer comes later, and only once. Without a window the setting "dialogs" gives it: "accept", "reject", or
     * "hold" until `answer` does.
     */
    public static void ask(String title, String text, String confirm, String cancel, Consumer<Boolean> answer) {
        if (Desktop.hasWindow()) {
            String[] buttons = cancel == null ? new String[] {confirm} : new String[] {confirm, cancel};
            Thread reader = new Thread(() -> {
                boolean confirmed = Window.ask(title, text, buttons) == 0;
                Desktop.post(() -> answer.accept(confirmed));
            });
            reader.setDaemon(true);
            reader.start();
            return;
        }
        held = answer;
        String setting = Desktop.setting("dialogs", "accept");
        if (!setting.equals("hold")) answer(setting.equals("accept"));
    }

    /** The reader's answer to the dialog that is held; nothing when none is. */
    public static void answer(boolean confirmed) {
        Consumer<Boolean> answer = held;
        held = null;
        if (answer != null) Desktop.post(() -> answer.accept(confirmed));
    }
}
