#include "desktop/Conversion.h"

#include "Viewer/pm/book/PMProductConversion.h"
#include "Viewer/pm/book/ProductMonitor.h"
#include "format/XMLBroker.h"

#include <stdexcept>

namespace desktop {

std::string convertBook(Player& player, const std::filesystem::path& folder) {
    struct Listener : pagemoor::PMEventListener {
        void onBookConversionDidFinish() override { done = true; }
        bool done = false;
    } conversion;
    if (!pagemoor::PMProductConversion::conversion(player.getApp().getBookFile())) return {};
    while (!conversion.done) player.frame();
    std::filesystem::create_directories(folder);
    const std::string file = folder / "book.plist";
    if (!pagemoor::XMLBrokerV4().save(*pagemoor::ProductMonitor::Get().getBook(), file))
        throw std::runtime_error("cannot write " + file);
    return file;
}

} // namespace desktop
