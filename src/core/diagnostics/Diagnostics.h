#pragma once

/// Sets up what must work before anything can go wrong: the description of the device, the main-thread dispatcher, the
/// bug reporter, and the listener that turns logged errors into reports. There must be an engine. A second call does
/// nothing.
void StartDiagnostics();
