package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Journal;
import org.pagemoor.desktop.Network;

/** Purchases of packs, for the record. */
public final class PMWSTransactionJni {
    private PMWSTransactionJni() {}

    public static void registerPack(String email, String pack, String transaction, String products) {
        Network.ask("transactions", false, () -> Journal.add("transactions.log", pack, transaction, products),
                kept -> {});
    }
}
