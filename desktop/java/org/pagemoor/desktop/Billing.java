package org.pagemoor.desktop;

import java.io.IOException;
import java.util.Arrays;
import java.util.List;
import java.util.stream.Collectors;
import org.json.JSONObject;
import org.pagemoor.lib.jni.PMInAppPurchaseJni;

/** Purchases, without money. What was bought is never lost on the way to the app, and never paid for again. */
public final class Billing {
    private Billing() {}

    private static Store purchases() {
        return Desktop.store("purchases");
    }

    /** On this device, or with the account of its reader. */
    static boolean isOwned(String sku) {
        String reader = Desktop.store("preferences").get("values", "email-user", "");
        return purchases().contains(sku) || (";" + Accounts.titles(reader)).contains(";" + sku + ";");
    }

    /**
     * The setting "billing" decides: "accept", or anything else for a purchase that fails. When the answer is lost on
     * the way it comes later, for until then nobody knows it.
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
            Desktop.needSpace(Desktop.data(), 1 << 16); // or it would be forgotten
        } catch (IOException e) {
            System.err.println(sku + " is not sold: " + e.getMessage());
            return false;
        }
        // Each title of a collection is asked for, and restored, by itself.
        for (String title : Catalogue.collection(sku)) keep(title, payload);
        // From here on it is bought.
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
        purchases().set("untold", sku, false); // last, for the app may end before it has kept it
    }

    /** The app ended, or the network went, between a purchase and its answer. */
    static void tellWhatWasMissed() {
        if (!Network.isOnline()) return;
        List.copyOf(purchases().get("untold", new JSONObject()).members().keySet()).stream()
                .filter(sku -> purchases().get("untold", sku, false))
                .forEach(sku -> {
                    // An app that was started anew has not asked yet.
                    float price = Catalogue.price(sku);
                    if (price >= 0) PMInAppPurchaseJni.nativeOnProductRequested(sku, price);
                    tell(sku, purchases().contains(sku));
                });
    }

    /** Answers with those of the ids that were bought, each followed by a ";". */
    public static void restore(String ids) {
        Network.ask("billing", null, () -> Arrays.stream(ids.split(";")).filter(purchases()::contains)
                .map(id -> id + ";").collect(Collectors.joining()),
                bought -> PMInAppPurchaseJni.onProductsRestored(bought == null ? "" : bought, bought != null));
    }
}
