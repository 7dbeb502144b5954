#include "services/shared/RunningBook.h"

#include "DTO/util/PMUtil.h"

namespace pagemoor {

namespace {

const RunningBook emptyBook;
const RunningBook* sharedBook = &emptyBook;

} // namespace

const RunningBook& RunningBook::shared() { return *sharedBook; }
void RunningBook::setSharedInstance(const RunningBook* book) { sharedBook = book ? book : &emptyBook; }

Ptr<DTOTextDictionaryLang> RunningBook::getTextDictionaryLang() const {
    return kiv::util::make<DTOTextDictionaryLang>();
}

void showMessage(Message title, Message text) {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    if (const auto& words = (*texts.*text)(); !words.empty()) PMUtil::messageBox(words, (*texts.*title)());
}

} // namespace pagemoor
