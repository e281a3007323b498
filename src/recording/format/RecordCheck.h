#pragma once

struct Record;

/// A recording comes from other people's machines, and a replay hands its numbers to the running match. This throws
/// engine::BadData for one that no match can have made.
void CheckRecord(const Record& record);
