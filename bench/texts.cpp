#include "DTO/records.h"
#include "Viewer/page/BookPage.h"
#include "Viewer/text/TextWithNarration.h"

#include <benchmark/benchmark.h>

using namespace pagemoor;

namespace {

Ptr<DTOTextWithNarration> longText() {
    auto record = make<DTOTextWithNarration>();
    auto word = make<DTOTextWord>();
    word->setFontForText(TEST_DATA "/blocks.fnt");
    word->setFontHighlight(TEST_DATA "/blocks.fnt");
    record->setDtoTextWord(word);
    record->setWidth(600);
    std::string text;
    for (int i = 0; i < 300; ++i) text += std::string(1 + i % 9, i % 2 ? 'A' : 'j') + " ";
    record->setText(text);
    return record;
}

/// Measures how long it takes to create a long narrated text and to position its words.
void layOutNarratedText(benchmark::State& state) {
    auto page = make<BookPage>(*make<Book>(), make<DTOBookPage>());
    auto record = longText();
    for (auto _ : state) TextWithNarration::textWithDTO(*page, record, ENarration::None);
}
BENCHMARK(layOutNarratedText)->Unit(benchmark::kMicrosecond);

/// Measures how long a text without narration takes to show a new string.
void updateText(benchmark::State& state) {
    auto page = make<BookPage>(*make<Book>(), make<DTOBookPage>());
    auto text = Text::textWithDTO(*page, longText());
    std::string one = longText()->getText(), other = one + "A";
    for (auto _ : state) {
        text->updateText(one);
        std::swap(one, other);
    }
}
BENCHMARK(updateText)->Unit(benchmark::kMicrosecond);

} // namespace
