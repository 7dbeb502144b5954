#include "services/shared/RunningBook.h"

#include "DTO/util/PMUtil.h"

namespace pagemoor {

namespace {

const RunningBook nothingRuns;
const RunningBook* running = &nothingRuns;

} // namespace

const RunningBook& RunningBook::shared() { return *running; }
void RunningBook::install(const RunningBook* book) { running = book ? book : &nothingRuns; }

Ptr<DTOTextDictionaryLang> RunningBook::getTextDictionaryLang() const {
    return kiv::util::make<DTOTextDictionaryLang>();
}

void showMessage(Message title, Message text) {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    if (const auto& words = (*texts.*text)(); !words.empty()) PMUtil::messageBox(words, (*texts.*title)());
}

} // namespace pagemoor
