#pragma once

#include <optional>
#include <string>

/// Reserves the data folder for this run of the game. Two games with one folder would overwrite each other's settings
/// and secrets. A game that cannot write to its folder would create a new account at every start.
class DataFolderLock {
public:
    DataFolderLock();
    DataFolderLock(const DataFolderLock&) = delete;
    ~DataFolderLock();

    /// Tells what the player must do before the game can start; none if the folder can be used.
    std::optional<std::string> Problem() const;

private:
    int _file = -1;
    bool _isTaken = false, _isWritable = false;
};
