// The leak check cannot follow what a graphics driver holds once it is unloaded, so tests never unload one.
extern "C" int dlclose(void*) { return 0; }
