#ifdef __SANITIZE_ADDRESS__

/// Libraries stay loaded under the address sanitizer. The graphics driver keeps a few blocks in its static variables,
/// and they would count as our leaks once the last window has unloaded it.
extern "C" int dlclose(void*) {
    return 0;
}

#endif
