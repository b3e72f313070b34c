#pragma once
// Something that others are asked for: a rewarded video, a sign-in, a reply of the service. It is answered
// exactly once, perhaps before the call returns, and belongs to whoever asked: the routine that waits for it,
// or the owner of the handler that is told. Once that is gone, nobody hears the answer.
//
//     if (!co_await ads.ShowRewarded()) co_return;
//     ads.ShowRewarded().Then(this, [this](bool watched) { Reward(watched); });
//
// Who is asked returns what is known at once, or keeps an Answer for later. One that nobody gives, because it
// was forgotten or an error came first, is an empty value: so that always means that it failed.
//
//     Request<bool> Ads::ShowRewarded() {
//         if (!isLoaded) return false;
//         Answer<bool> watched;
//         StartRoutine(Play(watched));
//         return watched;
//     }

#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

namespace engine {

template <class T>
class Request;

// Any copy of it can be called; the first call counts.
template <class T>
class Answer {
  public:
    void operator()(T value) const { given->asked->Give(std::move(value)); }

  private:
    friend class Request<T>;
    struct Asked {
        bool isAnswered = false;
        std::optional<T> value;  // until it is taken
        OwnerLife owner;
        std::function<void(T)> told;

        void Give(T answer) {
            if (std::exchange(isAnswered, true)) return;
            value = std::move(answer);
            if (told) Tell();
        }
        void Tell() {
            const auto handler = std::exchange(told, {});
            if (!owner.IsOver()) Guarded("hearing an answer", [&] { handler(Take()); });
        }
        T Take() {
            T taken = value ? std::move(*value) : T();
            value.reset();
            return taken;
        }
    };
    struct Given {
        std::shared_ptr<Asked> asked = std::make_shared<Asked>();
        Given() = default;
        Given(const Given&) = delete;
        ~Given() { asked->Give(T()); }
    };
    std::shared_ptr<Given> given = std::make_shared<Given>();
};

template <class T>
class Request {
  public:
    Request(const Answer<T>& answer) : asked(answer.given->asked) {}
    template <std::convertible_to<T> Known>
    Request(Known&& known) {
        const Answer<T> answer;
        answer(std::forward<Known>(known));
        asked = answer.given->asked;
    }

    // The owner's handler is told; at once, when the answer is there. What it returns answers a request of
    // its own, for who asked on behalf of somebody else.
    template <class Handler>
    auto Then(const Referable* owner, Handler handler) const {
        using Result = std::invoke_result_t<Handler&, T>;
        if constexpr (std::is_void_v<Result>) {
            asked->owner = OwnerLife(owner);
            asked->told = std::move(handler);
            if (asked->isAnswered) asked->Tell();
        } else {
            Answer<Result> result;
            Then(owner, [result, handler](T answer) mutable { result(handler(std::move(answer))); });
            return Request<Result>(result);
        }
    }

    // Asked by co_await.
    bool IsAnswered() const { return asked->isAnswered; }
    T TakeAnswer() const { return asked->Take(); }

  private:
    std::shared_ptr<typename Answer<T>::Asked> asked;
};

}  // namespace engine
