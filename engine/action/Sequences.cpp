#include "engine/action/Actions.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

std::vector<Ptr<Action>> copyActions(const std::vector<Ptr<Action>>& actions) {
    std::vector<Ptr<Action>> result;
    for (auto& action : actions) result.push_back(action->copy());
    return result;
}

/// Runs a list of actions `rounds` times, or endlessly if `rounds` is `forever`.
class RepeatedSequence final : public Action {
public:
    static constexpr unsigned forever = 0;

    RepeatedSequence(std::vector<Ptr<Action>> actions, unsigned count)
        : parts(std::move(actions)), rounds(count) {
        for (std::size_t i = 0; i < parts.size(); ++i) {
            float duration = parts[i]->getDuration();
            length += duration;
            if (duration > 0) lastTimedPart = i;
        }
        if (length == 0) rounds = std::min(rounds, 1000u);
    }

    Ptr<Action> copy() const override { return make<RepeatedSequence>(copyActions(parts), rounds); }
    float getDuration() const override {
        return rounds == forever ? infiniteDuration : length * float(rounds);
    }

    void seek(Node& node, float progress) override {
        float time = progress * getDuration();
        for (;;) {
            float duration = parts[current]->getDuration();
            // With some easing functions, `progress` rises above 1 and then returns to 1. The last action
            // with a duration is not ended here, because an ended action cannot be moved back.
            bool stays = current == lastTimedPart && round + 1 == rounds;
            if (stays || (duration > 0 && time < finishedDuration + duration))
                return parts[current]->seek(node, (time - finishedDuration) / duration);
            parts[current]->step(node, infiniteDuration);
            finishedDuration += duration;
            next(node);
        }
    }

protected:
    void begin(Node& node) override {
        current = round = 0;
        finishedDuration = 0;
        if (!parts.empty()) parts[0]->start(node);
    }

    float advance(Node& node, float dt) override {
        if (parts.empty()) return dt;
        float atRoundStart = dt;
        for (;;) {
            float left = parts[current]->step(node, dt);
            if (left < 0) return notFinishedResult;
            dt = left;
            if (current + 1 == parts.size() && round + 1 == rounds) return dt;
            next(node);
            if (current != 0) continue;
            // If a round took no time, the next round begins in the next step. Otherwise an endless
            // repetition would block the program. If all actions are instant and their number of rounds is
            // limited, all rounds run in the same step.
            bool tookTime = dt < atRoundStart || std::isinf(dt);
            if (!tookTime && (rounds == forever || length > 0)) return notFinishedResult;
            atRoundStart = dt;
        }
    }

private:
    void next(Node& node) {
        if (++current == parts.size()) {
            current = 0;
            if (rounds == forever)
                Scheduler::shared().allowReclaimingProperties(node);
            else
                ++round;
        }
        parts[current]->start(node);
    }

    std::vector<Ptr<Action>> parts;
    std::size_t current = 0, lastTimedPart = 0;
    unsigned rounds, round = 0;
    float length = 0;           ///< the duration of one round
    float finishedDuration = 0; ///< the total duration of the actions that `seek` has already ended
};

class ParallelActions final : public Action {
public:
    explicit ParallelActions(std::vector<Ptr<Action>> actions) : parts(std::move(actions)) {
        for (auto& part : parts) duration = std::max(duration, part->getDuration());
    }

    Ptr<Action> copy() const override { return make<ParallelActions>(copyActions(parts)); }
    float getDuration() const override { return duration; }

    void seek(Node& node, float progress) override {
        for (auto& p : parts) {
            if (p->isDone()) continue;
            float whole = p->getDuration(), time = progress * duration;
            if (whole > 0 && (whole == duration || time < whole))
                p->seek(node, time / whole);
            else
                p->step(node, infiniteDuration);
        }
    }

protected:
    void begin(Node& node) override {
        for (auto& part : parts) part->start(node);
    }

    float advance(Node& node, float dt) override {
        float rest = dt;
        bool going = false;
        for (auto& part : parts) {
            if (part->isDone()) continue;
            float left = part->step(node, dt);
            going |= left < 0;
            rest = std::min(rest, left);
        }
        return going ? notFinishedResult : rest;
    }

private:
    std::vector<Ptr<Action>> parts;
    float duration = 0;
};

} // namespace

Ptr<Action> sequence(std::vector<Ptr<Action>> actions) {
    std::erase(actions, nullptr);
    return make<RepeatedSequence>(std::move(actions), 1);
}

Ptr<Action> runTogether(std::vector<Ptr<Action>> actions) {
    std::erase(actions, nullptr);
    return make<ParallelActions>(std::move(actions));
}

Ptr<Action> repeat(Ptr<Action> action, unsigned times) {
    return times == 0 ? delay(0) : make<RepeatedSequence>(std::vector{std::move(action)}, times);
}

Ptr<Action> repeatForever(Ptr<Action> action) {
    return make<RepeatedSequence>(std::vector{std::move(action)}, RepeatedSequence::forever);
}

float SpeedAction::advance(Node& node, float dt) {
    if (!(speed > 0)) return notFinishedResult;
    float left = inner->step(node, dt * speed);
    return left < 0 ? notFinishedResult : left / speed;
}

} // namespace engine
