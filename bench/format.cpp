#include "DTO/records.h"
#include "format/BrokerResolver.h"
#include "format/XMLBroker.h"

#include <benchmark/benchmark.h>
#include <expat.h>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <malloc.h>

/// The target of these benchmarks is that `openBook` takes no longer than `parseXml`, which only parses the
/// XML of the same file.

using namespace pagemoor;
using kiv::util::make;

namespace {

Ptr<DTOPageItem> createSpriteWithActions(int number) {
    auto sprite = make<DTOSprite>();
    sprite->setPositionX(number * 13 % 1024);
    sprite->setPositionY(number * 7 % 768);
    sprite->setDepth(number);
    sprite->setImagePath("Page 1/images/sprite_" + std::to_string(number) + ".png");
    auto jump = make<DTOActionJump>();
    jump->setRunOnClick(true);
    jump->setEndPointX(300);
    jump->setSoundEffect("sounds/jump.mp3");
    auto move = make<DTOActionMoveTo>();
    move->setDuration(2);
    jump->setNextActionInSequence(move->getId());
    sprite->addToDtoActionList(jump);
    sprite->addToDtoActionList(move);
    return sprite;
}

/// Writes a book of 40 pages and returns its path. Each page has 40 sprites, 80 actions and a narrated text.
const std::string& getBookFile() {
    static const std::string path = [] {
        auto book = make<DTOBook>();
        for (int page = 0; page < 40; ++page) {
            auto made = make<DTOPage>();
            for (int item = 0; item < 40; ++item) made->addToItems(createSpriteWithActions(item));
            auto text = make<DTOTextWithNarration>();
            text->setText("Once upon a time there was a fox who could not sleep.");
            text->setWidth(500);
            text->setDtoTextWord(make<DTOTextWord>());
            made->addToItems(text);
            book->addToPages(made);
        }
        std::string path = std::filesystem::temp_directory_path() / "bench.plist";
        XMLBrokerV4().save(*book, path);
        return path;
    }();
    return path;
}

void parseXml(benchmark::State& state) {
    std::ifstream file(getBookFile());
    std::string text(std::istreambuf_iterator<char>(file), {});
    for (auto _ : state) {
        XML_Parser parser = XML_ParserCreate("UTF-8");
        XML_SetElementHandler(
            parser, [](void*, const char*, const char**) {}, [](void*, const char*) {});
        XML_SetCharacterDataHandler(parser, [](void*, const char*, int) {});
        benchmark::DoNotOptimize(XML_Parse(parser, text.data(), int(text.size()), true));
        XML_ParserFree(parser);
    }
    state.SetBytesProcessed(std::int64_t(text.size() * state.iterations()));
}
BENCHMARK(parseXml)->Unit(benchmark::kMillisecond);

void openBook(benchmark::State& state) {
    auto size = std::filesystem::file_size(getBookFile());
    for (auto _ : state) {
        auto book = BrokerResolver::Load(getBookFile());
        benchmark::DoNotOptimize(book);
        state.PauseTiming();
        book = nullptr;
        state.ResumeTiming();
    }
    auto before = mallinfo2().uordblks;
    auto book = BrokerResolver::Load(getBookFile());
    state.counters["memory per text"] = double(mallinfo2().uordblks - before) / double(size);
    state.SetBytesProcessed(std::int64_t(size * state.iterations()));
}
BENCHMARK(openBook)->Unit(benchmark::kMillisecond);

} // namespace
