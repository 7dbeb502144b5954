package org.pagemoor.desktop;

import java.io.IOException;
import java.util.Arrays;
import java.util.List;
import java.util.stream.Collectors;
import org.json.JSONObject;
import org.pagemoor.lib.jni.PMInAppPurchaseJni;

/**
 * Simulated purchases, for which nobody pays. If the app ends or the network fails before the app has
 * received the response to a purchase, the response is sent again later.
 */
public final class Billing {
    private Billing() {}

    private static SavedValues purchases() {
        return Desktop.store("purchases");
    }

    /** Returns whether a title was bought on this device or belongs to the account of the reader. */
    static boolean isOwned(String sku) {
        String reader = Desktop.store("preferences").get("values", "email-user", "");
        return purchases().contains(sku) || (";" + Accounts.titles(reader)).contains(";" + sku + ";");
    }

    /**
     * Buys a title. The purchase can fail, for example if the setting "billing" is not "accept". If the
     * response is lost, it is sent again later.
     */
    public static void buy(String sku, String payload) {
        boolean accepted = Desktop.setting("billing", "accept").equals("accept");
        purchases().set("untold", sku, true);
        Network.ask("billing", false, () -> accepted && Catalogue.hasPrice(sku) && Catalogue.canDeliver(sku)
                && charge(sku, payload), sold -> {
            if (Network.isOnline()) tell(sku, sold);
        });
    }

    private static boolean charge(String sku, String payload) {
        try {
            Desktop.requireSpace(Desktop.data(), 1 << 16); // otherwise the purchase could not be saved
        } catch (IOException e) {
            System.err.println(sku + " cannot be bought: " + e.getMessage());
            return false;
        }
        // Each title of a collection is also saved separately, because the app later asks for single titles
        // and restores single titles.
        for (String title : Catalogue.collection(sku)) keep(title, payload);
        // The purchase is complete as soon as this value is saved.
        keep(sku, payload);
        Desktop.save();
        return true;
    }

    private static void keep(String sku, String payload) {
        if (!purchases().contains(sku)) purchases().set(sku, payload);
    }

    private static void tell(String sku, boolean sold) {
        if (sold) PMInAppPurchaseJni.onPurchaseSuccess(sku, purchases().get(sku, ""), "desktop-" + sku);
        else PMInAppPurchaseJni.onPurchaseFailed();
        // Marks the response as received. This must be done last, because the app may end before it has saved
        // the purchase.
        purchases().set("untold", sku, false);
    }

    /**
     * Sends all responses to purchases that the app has not received, because the app has ended or the
     * network has failed.
     */
    static void sendMissedResponses() {
        if (!Network.isOnline()) return;
        List.copyOf(purchases().get("untold", new JSONObject()).keySet()).stream()
                .filter(sku -> purchases().get("untold", sku, false))
                .forEach(sku -> {
                    // Sends the price first, because the app does not know it after a restart.
                    float price = Catalogue.price(sku);
                    if (price >= 0) PMInAppPurchaseJni.nativeOnProductRequested(sku, price);
                    tell(sku, purchases().contains(sku));
                });
    }

    /** Sends the app a list of those `ids` that were bought. The list contains a ";" after each id. */
    public static void restore(String ids) {
        Network.ask("billing", null, () -> Arrays.stream(ids.split(";")).filter(purchases()::contains)
                .map(id -> id + ";").collect(Collectors.joining()),
                bought -> PMInAppPurchaseJni.onProductsRestored(bought == null ? "" : bought, bought != null));
    }
}
