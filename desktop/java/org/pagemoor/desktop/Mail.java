package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.ArrayList;
import java.util.List;

/** Letters for the reader to send. Each is kept in a folder of its own below "letters". */
public final class Mail {
    private Mail() {}

    /** Opens a mail program with the latest letter of the app. */
    public static void compose() {
        String[] letter = latest();
        String to = letter[0];
        String subject = letter[1];
        String body = letter[2];
        Path letters = Desktop.data().resolve("letters");
        int number = 1;
        while (Files.exists(letters.resolve(String.valueOf(number)))) number++;
        Path folder = letters.resolve(String.valueOf(number));
        List<String> command = new ArrayList<>(List.of("xdg-email", "--utf8", "--subject", subject, "--body", body));
        try {
            Files.createDirectories(folder);
            Files.writeString(folder.resolve("letter.txt"), "To: " + to + "\nSubject: " + subject + "\n\n" + body + "\n");
            Path attachment = letter[3].isEmpty() ? null : Desktop.readable(letter[3]);
            Path copy = folder.resolve(letter[4]);
            if (attachment != null && Desktop.copy(attachment, copy)) command.addAll(List.of("--attach", copy.toString()));
            // As an address of its own kind it cannot be taken for an option.
            command.add("mailto:" + to);
            if (Desktop.hasWindow()) new ProcessBuilder(command).start();
        } catch (IOException e) {
            System.err.println("The letter in " + folder + " cannot be sent: " + e.getMessage());
            Dialogs.tell("", "There is no mail program. The letter is kept in " + folder);
        }
    }

    /** To, subject and text; a file that comes with it, and its name in the letter. */
    private static native String[] latest();
}
