#include "desktop/Conversion.h"

#include "DTO/book/DTOFilePathPage.h"
#include "Viewer/pm/book/PMProductConversion.h"
#include "Viewer/pm/book/ProductMonitor.h"
#include "format/BrokerResolver.h"

#include <set>
#include <stdexcept>

namespace desktop {

using pagemoor::BrokerResolver;

namespace {

struct Conversion : pagemoor::PMEventListener {
    explicit Conversion(std::filesystem::path folder) : folder(std::move(folder)) {}

    /// Pages in files of their own are written at once, since those that follow push them out of memory.
    void onPageConversionDidFinish(int index, std::string) override { savePage(index); }
    void onBookConversionDidFinish() override { done = true; }

    void savePage(int index) {
        const auto& book = pagemoor::ProductMonitor::Get().getBook();
        auto entry = book->getFilePathPage(index);
        if (!entry || !saved.insert(index).second) return;
        // Whoever names a page by its place on the device keeps it there.
        std::filesystem::path path = entry->getFilePathPage();
        if (auto page = path.is_absolute() ? nullptr : book->getDtoPage(index))
            written = BrokerResolver::SavePage(page.get(), folder / path) && written;
    }

    const std::filesystem::path folder;
    std::set<int> saved;
    bool written = true, done = false;
};

} // namespace

std::string convertBook(Player& player, const std::filesystem::path& folder) {
    Conversion conversion(folder);
    if (!pagemoor::PMProductConversion::conversion(player.getApp().getBookFile())) return {};
    while (!conversion.done) player.frame();
    const auto& book = pagemoor::ProductMonitor::Get().getBook();
    // No reader turns to a template page.
    for (int i = 0; i < book->getFilePathsPagesSize(); ++i) conversion.savePage(i);
    const std::string file = folder / "book.plist";
    if (!BrokerResolver::Save(book.get(), file) || !conversion.written)
        throw std::runtime_error("cannot write " + file);
    return file;
}

} // namespace desktop
