#pragma once

#include "DTO/text/DTOTextWithNarration.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/book/Book.h"
#include "Viewer/item/Curtain.h"
#include "Viewer/text/Text.h"
#include "Viewer/text/TextWordWithNarration.h"
#include "utility/Clock.h"
#include "utility/Stopwatch.h"

#include <map>

namespace pagemoor {

/// A text that is read aloud: a sound plays, and every word lights up when its time has come. Once all is
/// read, or after a time that the book sets, words that are touched say themselves.
///
/// The reader chooses how: with the book's sound, in silence, or with a recording of his own. Only the first
/// has times for the words. What he has not recorded is read in silence.
class TextWithNarration : public Text, public PMEventListener {
public:
    TextWithNarration(Page& page, Ptr<DTOTextWithNarration> description, ENarration mode);
    static Ptr<TextWithNarration> textWithDTO(Page& page, Ptr<DTOTextWithNarration> description,
                                              ENarration mode) {
        return build<TextWithNarration>(page, std::move(description), mode);
    }

    /// Of an action that reads the text, now or later. It ends when the reading is stopped, and when that
    /// action begins anew.
    void setRun(const Action& reader, const Ptr<engine::Action>& run);
    void startReading();
    /// `finished`: words that are touched say themselves from now on.
    void stopReading(bool finished = true);
    /// Lights up a word, and ends the reading when it is the last one.
    void readWord(int index);

    int getNarratedWordsSize() const { return int(narratedWords.size()); }
    /// No other text is read. The makers of the book are told.
    bool hasTimeForEachWord() const;
    /// Of a whole reading, in seconds.
    float estimateDuration() const;
    /// Of the last reading.
    float getTimeLeft() const { return duration - getElapsedTime(); }
    bool hasFinishedNarration() const { return finishedWords >= getNarratedWordsSize(); }
    bool timeHasEnded() const;
    bool answersTouches() const { return waitTime == -1 ? hasFinishedNarration() : timeHasEnded(); }
    /// Where the looks of a word lie in it that come with the reading.
    Point getHighlightOffset() const { return highlightOffset; }

    void updateText(const std::string& text) override;
    void update(float dt) override;
    void pause() override;
    void resume() override;
    void onExit() override;
    void onApplicationDidEnterBackground() override;
    void onApplicationDidEnterForeground() override;

protected:
    void initWithDTO() override;
    Ptr<Word> createTextWord(const FontByWord& word) override;

private:
    enum class State { NotStarted, Reading, Paused, Over };

    void initChoices(const DTOTextWithNarration& description);
    bool isHeard() const;
    void finishReading();
    void silence() const;
    float getElapsedTime() const { return float(watch.getTime()) / 1e6f; }

    static const TextWithNarration* speaker; ///< was the last to be heard; null for none

    const ENarration mode;
    const std::string narrationFile, finishActionId;
    const float waitTime;
    const std::int64_t creationTime;
    const Point highlightOffset;
    const Floats wordTimes;

    TextWordWithNarration::Choice common;
    std::map<int, TextWordWithNarration::Choice> choices; ///< by the word's number, delimiters counted

    std::vector<Ptr<Word>> narratedWords; ///< all but the delimiters
    std::vector<bool> wordsRead;
    int finishedWords = 1;
    float duration = 0; ///< of the last reading, in seconds
    float end = 0; ///< the same, but for a voice without words: GIVEN, only its finish action waits for it
    State state = State::NotStarted;
    std::map<const Action*, WeakPtr<engine::Action>> runs;
    Curtain curtain;
    /// As the sound plays on while a frame takes long, so does this.
    kiv::util::Stopwatch watch{kiv::util::Clock::microseconds};
};

} // namespace pagemoor
