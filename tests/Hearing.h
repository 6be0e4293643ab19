// Notes events in the order in which they come: "login; start". A property's present value is left out.
#pragma once

class Hearing {
public:
    template <class E, class F> void Hear(F note) {
        const std::string before = heard;
        VEventManager::Instance()->Listen<E>([kept = _kept, note](E& e) {
            const std::string line = note(e);  // may note other events first
            *kept += (kept->empty() ? "" : "; ") + line;
        });
        heard = before;
    }
    template <class E> void Hear(const char* note) {
        Hear<E>([note](E&) { return std::string(note); });
    }
    std::string Heard() { return std::exchange(heard, ""); }  // since the last time

private:
    const std::shared_ptr<std::string> _kept = std::make_shared<std::string>();  // the game ends after the test

public:
    std::string& heard = *_kept;
};
