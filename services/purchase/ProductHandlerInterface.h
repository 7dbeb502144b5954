#pragma once

#include "DTO/store/StoreProducts.h"

namespace pagemoor {

/// Removes titles from the device.
class ProductHandlerInterface {
public:
    static ProductHandlerInterface& sharedInstance();

    /// Asks the reader whether a title should be removed. A new question replaces the previous one.
    void callUninstallProduct(const Ptr<DTOBSProduct>& product);
    /// Returns the lite edition of a title if it has no folder of its own. Both editions are then removed
    /// together. Otherwise returns null.
    static Ptr<DTOBSProduct> findIncludedLiteEdition(const DTOBSProduct& product);
    /// Called when the reader has confirmed the removal.
    void onUninstallOK();

private:
    Ptr<DTOBSProduct> productToRemove;
};

} // namespace pagemoor
