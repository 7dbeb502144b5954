#include "DTO/book/DTOResolutions.h"

#include "DTO/book/DTOResolutionPolicy.h"

namespace pagemoor {

using kiv::util::make;

std::vector<Ptr<DTOResolutionPolicy>> DTOResolutions::getResolutionPolicies() {
    struct Screen {
        const char* devices;
        int width, height;
        bool useBorders = false;
    };
    constexpr Screen screens[] = {
        {"iPad / iPad-mini", 1024, 768},
        {"iPhone 4 / iPhone 4S", 960, 640},
        {"iPhone 5 / iPhone 5S / iPhone 5C", 1136, 640, true},
        {"Google Nexus 10", 2560, 1600},
        {"Google Nexus 7", 1920, 1200},
        {"Samsung Galaxy Tab 3", 1024, 600},
        {"Samsung Galaxy Note 10", 1280, 800},
        {"Samsung Galaxy Note 8", 1280, 800},
        {"Asus Transformer Pad", 1280, 800},
        {"Mac Book pro 13", 1280, 752},
        {"Kindle Fire HD 7 / HDX 7", 1920, 1200},
        {"Kindle Fire HDX 8.9", 2560, 1600},
    };
    std::vector<Ptr<DTOResolutionPolicy>> policies;
    for (const Screen& screen : screens) {
        auto policy = make<DTOResolutionPolicy>();
        policy->setDevices(screen.devices);
        policy->setWidth(screen.width);
        policy->setHeight(screen.height);
        policy->setUseBorders(screen.useBorders);
        policies.push_back(policy);
    }
    return policies;
}

} // namespace pagemoor
