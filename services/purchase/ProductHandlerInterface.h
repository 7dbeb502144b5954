#pragma once

#include "DTO/store/StoreProducts.h"

namespace pagemoor {

/// Removes titles from the device.
class ProductHandlerInterface {
public:
    static ProductHandlerInterface& sharedInstance();

    /// Asks the reader first. A second question takes the place of the first.
    void callUninstallProduct(const Ptr<DTOBSProduct>& product);
    /// The lite edition that lies with the title, and goes with it; null for one with files of its own.
    static Ptr<DTOBSProduct> findLiteInside(const DTOBSProduct& product);
    /// The reader agreed.
    void onUninstallOK();

private:
    Ptr<DTOBSProduct> asked;
};

} // namespace pagemoor
