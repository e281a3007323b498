#pragma once

/// What a run needs before anything can go wrong: the device's description, the main-thread dispatcher, the bug
/// reporter, and the listener that turns logged errors into reports. Needs an engine; a second call does nothing.
void StartDiagnostics();
