package org.pagemoor.desktop;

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

    /** The setting "billing" decides: "accept", or anything else for a purchase that fails. */
    public static void buy(String sku, String payload) {
        boolean accepted = Desktop.setting("billing", "accept").equals("accept");
        Network.ask("billing", false, () -> accepted && Catalogue.price(sku) >= 0 && charge(sku, payload), sold -> {
            if (sold) tell(sku);
            else PMInAppPurchaseJni.onPurchaseFailed();
        });
    }

    private static boolean charge(String sku, String payload) {
        purchases().set("untold", sku, true);
        // From here on it is bought.
        if (!purchases().contains(sku)) purchases().set(sku, payload);
        Desktop.save();
        return true;
    }

    private static void tell(String sku) {
        if (!purchases().get("untold", sku, false) || !purchases().contains(sku)) return;
        PMInAppPurchaseJni.onPurchaseSuccess(sku, purchases().get(sku, ""), "desktop-" + sku);
        purchases().set("untold", sku, false);
    }

    /** The app ended, or the network went, between a purchase and its answer. */
    static void tellWhatWasMissed() {
        if (!Network.isOnline()) return;
        List.copyOf(purchases().get("untold", new JSONObject()).members().keySet()).forEach(Billing::tell);
    }

    /** Answers with those of the ids that were bought, each followed by a ";". */
    public static void restore(String ids) {
        Network.ask("billing", null, () -> Arrays.stream(ids.split(";")).filter(purchases()::contains)
                .map(id -> id + ";").collect(Collectors.joining()),
                bought -> PMInAppPurchaseJni.onProductsRestored(bought == null ? "" : bought, bought != null));
    }
}
