#pragma once

#include "DTO/text/DTOTextWithNarration.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/book/Book.h"
#include "Viewer/item/ContainerMute.h"
#include "Viewer/text/Text.h"
#include "Viewer/text/TextWordWithNarration.h"
#include "utility/Clock.h"
#include "utility/Stopwatch.h"

#include <map>

namespace pagemoor {

/// A text that is read aloud. It plays a sound, and highlights each word at its time. After the reading, or
/// after the time in "Word Wait Per Time", a word plays its own sound when it is touched.
///
/// The reader of the book can choose the narration of the book, silence, or a recording of his or her own
/// voice. Words are highlighted only with the narration of the book, because there are no times for the words
/// of a recording. If the recording is missing, the text is read in silence.
class TextWithNarration : public Text, public PMEventListener {
public:
    TextWithNarration(Page& page, Ptr<DTOTextWithNarration> description, ENarration mode);
    static Ptr<TextWithNarration> textWithDTO(Page& page, Ptr<DTOTextWithNarration> description,
                                              ENarration mode) {
        return build<TextWithNarration>(page, std::move(description), mode);
    }

    /// Stores the engine action `run`, which reads the text for the book's action `reader`. `run` is stopped
    /// when the reading is stopped, or when the same `reader` starts again.
    void setReadingAction(const Action& reader, const Ptr<engine::Action>& run);
    void startReading();
    /// Stops the reading. If `finished` is true, the text counts as read, so that words play their sound when
    /// they are touched.
    void stopReading(bool finished = true);
    /// Highlights a word. The last word ends the reading.
    void readWord(int index);

    int getNarratedWordsSize() const { return int(narratedWords.size()); }
    /// Returns whether "Words Time Length" has a time for each word. If not, logs an error for the book
    /// authors, and the text is not read.
    bool hasTimeForEachWord() const;
    /// Returns how long a complete reading takes, in seconds.
    float estimateDuration() const;
    /// Returns how long the current reading still takes, in seconds.
    float getTimeLeft() const { return duration - getElapsedTime(); }
    bool hasFinishedNarration() const { return finishedWordCount >= getNarratedWordsSize(); }
    bool timeHasEnded() const;
    /// Returns whether words play their sound when they are touched.
    bool playsTouchedWords() const { return waitTime == -1 ? hasFinishedNarration() : timeHasEnded(); }
    /// Returns the offset between a word and its highlight.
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

    void initWordSettings(const DTOTextWithNarration& description);
    bool hasSound() const;
    void finishReading();
    void stopSound() const;
    float getElapsedTime() const { return float(stopwatch.getTime()) / 1e6f; }

    static const TextWithNarration* lastPlayingText; ///< the text whose narration was started last, or null

    const ENarration mode;
    const std::string narrationFile, finishActionId;
    const float waitTime;
    const std::int64_t creationTime;
    const Point highlightOffset;
    const Floats wordTimes;

    /// The sounds and fonts of words that have no settings of their own.
    TextWordWithNarration::WordSettings defaultSettings;
    /// The settings of single words, by the number of the word. The first word has the number 1, and
    /// delimiters count too.
    std::map<int, TextWordWithNarration::WordSettings> wordSettings;

    std::vector<Ptr<Word>> narratedWords; ///< the words that are read, without delimiters
    std::vector<bool> wordsRead;
    int finishedWordCount = 1;
    float duration = 0; ///< the duration of the current or last reading, in seconds
    /// The time at which the finish action runs, in seconds from the beginning of the reading. It is later
    /// than `duration` if the book has a narration file, but no times for the words. Compatibility: in
    /// existing books, actions that wait for the reading continue after `duration`.
    float end = 0;
    State state = State::NotStarted;
    std::map<const Action*, WeakPtr<engine::Action>> readingActions;
    ContainerMute containerMute;
    /// Measures the time since the reading began. Frame times would not be exact enough, because the sound
    /// also continues during a long frame.
    kiv::util::Stopwatch stopwatch{kiv::util::Clock::microseconds};
};

} // namespace pagemoor
