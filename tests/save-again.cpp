#include "format/BrokerResolver.h"

#include <filesystem>

using pagemoor::BrokerResolver;

/// save-again BOOK: loads a book and its page files, and saves them in the newest format.
int main(int count, char** words) {
    if (count != 2) return 2;
    const auto file = std::filesystem::absolute(words[1]);
    auto book = BrokerResolver::Load(file);
    if (!BrokerResolver::Save(book.get(), file)) return 1;
    for (const auto& name : book->getFilePathsPagesStr()) {
        const std::string path = file.parent_path() / name;
        auto page = BrokerResolver::LoadPage(path, 4);
        if (!BrokerResolver::SavePage(page.get(), path)) return 1;
    }
}
