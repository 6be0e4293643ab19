#pragma once
#include "engine/core/Callback.h"
#include "engine/core/List.h"

class Gui;

namespace VMatch3Editor {
// A window in which the user looks for a file or a folder. Its owner draws it in each pass while it is open.
class FileChooser {
public:
    enum class Purpose { OpenFile, SaveFile, OpenFolder };
    struct Request {
        Purpose purpose{};
        std::string title;
        std::string folder;     // where it begins
        std::string extension;  // of the files that are shown, and of the one that is saved: "json"
        std::string name = {};  // proposed to who saves
    };
    void Open(Request request, Function<void(std::string)> callback);  // with the path; empty when the user gave up
    bool IsOpen() const { return _isOpen; }
    void Draw(Gui& gui);

private:
    void Enter(const std::string& folder);
    void DrawEntries(Gui& gui);
    void DrawAnswers(Gui& gui);
    void Answer(const std::string& path);
    std::string ChosenPath() const;
    bool WouldOverwrite() const;

    Request _request;
    Function<void(std::string)> _callback;
    bool _isOpen = false;
    std::string _folder, _name;
    List<std::string> _folders, _files;
};
}  // namespace VMatch3Editor
