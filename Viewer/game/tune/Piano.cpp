#include "Viewer/game/tune/Piano.h"

#include "DTO/book/BookPlace.h"

namespace pagemoor {

using kiv::util::log::Log;

// --- Keys

void PianoKey::play(bool withFlash) {
    constexpr float half = 0.3f;
    runMainAction();
    soundsAtEnd = false;
    if (!withFlash) return;
    setVisible(true);
    shine(engine::sequence({engine::fadeIn(half), engine::fadeOut(half)}));
}

void PianoKey::lightUp(float seconds) {
    setVisible(true);
    shine(engine::fadeIn(seconds));
}

bool PianoKey::pageitemOnTouchBegan(Point point) {
    soundsAtEnd = true;
    if (auto* piano = findParent<Piano>()) piano->onKeyPressed(getNoteIndex());
    return LitKey::pageitemOnTouchBegan(point);
}

/// Plays the note when the key is released, unless the piano has already played it when the key was pressed.
void PianoKey::onTouchEnded(Point point) {
    if (soundsAtEnd) LitKey::onTouchEnded(point);
}

// --- The piano

Piano::Piano(Page& page, Ptr<DTOPiano> description)
    : PageItemContainer(page, description, Children::Leave), song(description->getPianoSong()) {
    for (const auto& item : description->getItems()) {
        auto keyDescription = cast<DTOPianoKey>(item);
        if (!keyDescription) {
            BookPlace place(*item);
            complainOfValue("Class", {"Piano Key"}, item->getType());
            continue;
        }
        auto key = make<PianoKey>(getPage(), keyDescription);
        keys[key->getNoteIndex()] = key;
        adopt(key);
    }
    for (const auto& note : song.getSteps())
        if (!keyOf(note.note))
            Log::WriteError("the song has the note " + std::to_string(note.note) +
                            ", but no key has it as its \"Note Index\"");
}

PianoKey* Piano::keyOf(int note) const {
    auto key = keys.find(note);
    return key == keys.end() ? nullptr : key->second.get();
}

void Piano::lightUpNextNote() {
    auto description = getDTOAs<DTOPiano>();
    do litNote = song.getNextNote().note; // skips notes that have no key
    while (litNote >= 0 && !keyOf(litNote));
    if (auto* key = keyOf(previousLitNote)) key->lightOut(description->getLightOutDuration());
    if (auto* key = keyOf(litNote)) key->lightUp(description->getLightUpDuration());
    if (litNote >= 0) previousLitNote = litNote;
    if (!song.hasFinishedSong()) return;
    runActionById(description->getOnFinishSong());
    playingBack = true;
    song.reset();
    playNextNote();
}

void Piano::playNextNote() {
    nextNote = nullptr;
    if (song.hasFinishedSong()) return;
    auto next = song.getNextNote();
    if (next.note < 0) playingBack = false;
    nextNote = runAction(engine::sequence({engine::delay(std::max(0.0f, next.delay)), engine::call([this] {
                                               if (auto* key = keyOf(song.getCurrentNoteIndex()))
                                                   key->play(true);
                                               playNextNote();
                                           })}));
}

void Piano::update(float dt) {
    PageItemContainer::update(dt);
    if (nextNote && !isSeen()) stopAction(std::exchange(nextNote, nullptr).get());
}

void Piano::onKeyPressed(int note) {
    setTouched(true);
    auto* key = keyOf(note);
    if (playingBack || song.hasFinishedSong()) {
        if (key) key->play(true);
        return;
    }
    if (note != litNote) {
        song.reset();
        if (key) key->play(note != song.getFirstNoteIndex());
    }
    lightUpNextNote();
}

} // namespace pagemoor
