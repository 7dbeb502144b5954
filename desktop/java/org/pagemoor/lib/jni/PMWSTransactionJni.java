package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Journal;
import org.pagemoor.desktop.Network;

/**
 * Reports to the server that the reader has bought a pack of titles. `products` contains the product ids of
 * these titles, with a ";" after each id.
 */
public final class PMWSTransactionJni {
    private PMWSTransactionJni() {}

    public static void registerPack(String email, String pack, String transaction, String products) {
        Network.ask("transactions", false, () -> Journal.add("transactions.log", pack, transaction, products),
                kept -> {});
    }
}
