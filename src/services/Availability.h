#pragma once

namespace Services {

/// False in a program that nobody looks at, such as the server's worker. Set it before the session begins.
inline bool HaveAudience = true;

}  // namespace Services
