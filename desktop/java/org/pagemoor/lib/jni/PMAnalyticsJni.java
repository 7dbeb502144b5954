package org.pagemoor.lib.jni;

import java.util.function.Consumer;
import org.pagemoor.desktop.Journal;
import org.pagemoor.desktop.Network;

/**
 * Sends usage statistics to the server. The library expects a response with the same `id`. Without a
 * response, the library sends the same values again after five minutes.
 */
public final class PMAnalyticsJni {
    private PMAnalyticsJni() {}

    public static native void callbackSuccessfullySentUserRevenueData(String id);

    public static native void callbackSuccessfullySentUserUsageData(String id);

    public static native void callbackOnErrorContactingServer(String id);

    private static void send(String id, Consumer<String> success, Object... values) {
        Network.ask("usage", false, () -> Journal.add("usage.log", values), kept -> {
            if (kept) success.accept(id);
            else callbackOnErrorContactingServer(id);
        });
    }

    public static void sendUserUsageData(String date, int daysSinceFirstAccess, int accessedDays, String id) {
        send(id, PMAnalyticsJni::callbackSuccessfullySentUserUsageData, date, daysSinceFirstAccess, accessedDays, id);
    }

    public static void sendUserRevenueData(String date, float revenue, boolean newUser, boolean newPayingUser,
            String id) {
        send(id, PMAnalyticsJni::callbackSuccessfullySentUserRevenueData, date, revenue, newUser, newPayingUser, id);
    }
}
