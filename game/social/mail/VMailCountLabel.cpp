#include "game/social/mail/VMailCountLabel.h"

TYPE_NAME(VMailCountLabel, "VMailCountLabel");

void VMailCountLabel::Wake() {
    Listen<GameEvents::MailCount>([this](auto& e) {
        numRoot->SetActive(e.count > 0);
        numLabel->text = std::to_string(e.count);
    });
}
