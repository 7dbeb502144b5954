package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Desktop;
import org.pagemoor.desktop.Journal;

/** Usage records. */
public final class PMAnalyticsJni {
    private PMAnalyticsJni() {}

    public static native void callbackSuccessfullySentUserRevenueData(String id);

    public static native void callbackSuccessfullySentUserUsageData(String id);

    public static native void callbackOnErrorContactingServer(String id);

    public static void sendUserUsageData(String date, int daysSinceFirstAccess, int accessedDays, String id) {
        Journal.add("usage.log", date, daysSinceFirstAccess, accessedDays, id);
        Desktop.post(() -> callbackSuccessfullySentUserUsageData(id));
    }

    public static void sendUserRevenueData(String date, float revenue, boolean newUser, boolean newPayingUser,
            String id) {
        Journal.add("usage.log", date, revenue, newUser, newPayingUser, id);
        Desktop.post(() -> callbackSuccessfullySentUserRevenueData(id));
    }
}
