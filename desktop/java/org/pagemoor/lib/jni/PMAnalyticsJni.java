package org.pagemoor.lib.jni;

/** Usage records. Nobody collects them yet. */
public final class PMAnalyticsJni {
    private PMAnalyticsJni() {}

    public static native void callbackSuccessfullySentUserRevenueData(String id);

    public static native void callbackSuccessfullySentUserUsageData(String id);

    public static native void callbackOnErrorContactingServer(String id);

    public static void sendUserUsageData(String date, int daysSinceFirstAccess, int accessedDays, String id) {}

    public static void sendUserRevenueData(String date, float revenue, boolean newUser, boolean newPayingUser,
            String id) {}
}
