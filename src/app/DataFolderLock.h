#pragma once

#include <optional>
#include <string>

/// Claims the data folder for this run of the game. Two games on one folder would overwrite each other's settings and
/// secrets, and one that cannot write there would make a new account at every start.
class DataFolderLock {
public:
    DataFolderLock();
    DataFolderLock(const DataFolderLock&) = delete;
    ~DataFolderLock();

    /// What the player has to do before the game can start; none when the folder is ours.
    std::optional<std::string> Problem() const;

private:
    int _file = -1;
    bool _isTaken = false, _isWritable = false;
};
