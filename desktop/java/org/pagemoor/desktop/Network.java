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

/**
 * The connection to the servers of the store. The servers are simulated on a separate thread. They respond in
 * the order of the requests.
 */
public final class Network {
    private record Answer(double due, Future<Runnable> delivery) {}

    private static final ExecutorService servers = Desktop.worker("servers");
    private static final Deque<Answer> answers = new ArrayDeque<>();
    private static boolean reachable = true;
    private static boolean refusalReported = false;

    private Network() {}

    static void clear() {
        answers.forEach(answer -> Desktop.result(answer.delivery));
        answers.clear();
        // The app assumes that it is online until it is notified that it is not.
        reachable = true;
        refusalReported = false;
    }

    /**
     * Returns whether there is a network. There is none if the data folder contains a file "offline", or if
     * the setting "offline" is true.
     */
    public static boolean isOnline() {
        return !Desktop.setting("offline", false) && !Files.exists(Desktop.data().resolve("offline"));
    }

    /**
     * Returns the error that the setting "troubles" simulates for a request. The value is "error" if the
     * request fails, and "silent" if there is never a response. It is empty if no error is simulated.
     */
    static String trouble(String request) {
        JSONObject troubles = Desktop.setting("troubles", new JSONObject());
        return troubles.isNull(request) ? "" : troubles.optString(request);
    }

    /**
     * Sends a request. `question` is executed on the server thread, and its result is passed to `answer` on
     * the drawing thread in a later frame. If the request fails, `answer` receives the value `failure`
     * instead.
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
            System.err.println("A request to the simulated server has failed: " + e);
            return failure;
        }
    }

    /**
     * Returns whether the servers refuse all requests because of the setting "refusal". Its value is
     * "outdated" if the app is too old, or "untrusted" if the certificate of the servers is invalid.
     */
    private static boolean isRefused() {
        String refusal = Desktop.setting("refusal", "");
        // The app may repeat a failed request several times. Notify the app of the refusal only once, because
        // the reader would otherwise see the same message each time.
        if (!refusal.isEmpty() && !refusalReported)
            Desktop.post(refusal.equals("outdated") ? WebServiceController::callbackOnBSVersionInvalid
                    : WebServiceController::callbackOnSSLPeerUnverifiedException);
        refusalReported = !refusal.isEmpty();
        return refusalReported;
    }

    static void step() {
        checkConnection();
        for (int waiting = answers.size(); waiting > 0; waiting--) {
            Answer next = answers.peek();
            // If the device is offline, responses are not delayed. The app then notices the error
            // immediately.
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
        Billing.sendMissedResponses();
    }
}
