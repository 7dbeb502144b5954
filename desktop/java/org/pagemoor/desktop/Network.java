package org.pagemoor.desktop;

import java.nio.file.Files;
import java.util.ArrayDeque;
import java.util.Deque;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Future;
import java.util.function.Consumer;
import java.util.function.Supplier;
import org.json.JSONObject;
import org.pagemoor.lib.bookshelf.aws.web.WebServiceController;
import org.pagemoor.lib.jni.PMDownloadControllerJni;
import org.pagemoor.lib.jni.PMNetworkStatusJni;

/** The way to the servers of the store. They work on a thread of their own and answer in the order of the requests. */
public final class Network {
    private record Answer(double due, Future<Runnable> delivery) {}

    private static final ExecutorService servers = Desktop.worker("servers");
    private static final Deque<Answer> answers = new ArrayDeque<>();
    private static boolean reachable = true;
    private static boolean refusalTold = false;

    private Network() {}

    static void clear() {
        answers.forEach(answer -> Desktop.result(answer.delivery));
        answers.clear();
        // The app takes it for granted until it hears otherwise.
        reachable = true;
        refusalTold = false;
    }

    /** There is one unless the data folder has a file "offline", or the setting of that name says so. */
    public static boolean isOnline() {
        return !Desktop.setting("offline", false) && !Files.exists(Desktop.data().resolve("offline"));
    }

    /** What the settings let go wrong with a request: "error", "silent", or an empty text. */
    static String trouble(String request) {
        return Desktop.setting("troubles", new JSONObject()).optString(request, "");
    }

    /**
     * The question is worked on elsewhere; the answer comes to the drawing thread in a later frame. The failure stands
     * for it when the request, or its answer, does not get through.
     */
    public static <T> void ask(String request, T failure, Supplier<T> question, Consumer<T> answer) {
        String trouble = trouble(request);
        if (trouble.equals("silent")) return;
        boolean heard = isOnline() && trouble.isEmpty() && !isRefused();
        answers.add(new Answer(Window.seconds() + Desktop.setting("delay", 0f), servers.submit(() -> {
            T found = heard ? work(question, failure) : failure;
            return () -> answer.accept(isOnline() ? found : failure);
        })));
    }

    private static <T> T work(Supplier<T> question, T failure) {
        try {
            return question.get();
        } catch (RuntimeException e) {
            System.err.println("A server failed: " + e);
            return failure;
        }
    }

    /** The setting "refusal" tells why the servers do not speak with this app: it is "outdated", or they "untrusted". */
    private static boolean isRefused() {
        String refusal = Desktop.setting("refusal", "");
        // The app may ask again at once, and the reader needs to hear it only once.
        if (!refusal.isEmpty() && !refusalTold)
            Desktop.post(refusal.equals("outdated") ? WebServiceController::callbackOnBSVersionInvalid
                    : WebServiceController::callbackOnSSLPeerUnverifiedException);
        refusalTold = !refusal.isEmpty();
        return refusalTold;
    }

    static void step() {
        checkConnection();
        for (int waiting = answers.size(); waiting > 0; waiting--) {
            Answer next = answers.peek();
            // A lost connection shows at once.
            if (isOnline() && next.due > Window.seconds() || !Desktop.isDone(next.delivery)) return;
            answers.remove();
            Desktop.deliver(Desktop.result(next.delivery));
        }
    }

    private static void checkConnection() {
        boolean now = isOnline();
        if (now == reachable) return;
        reachable = now;
        PMNetworkStatusJni.nativeReachabilityChanged(now);
        PMDownloadControllerJni.doEmitInternetConnectivityChanged(now);
        Billing.tellWhatWasMissed();
    }
}
