// What the sanitizers' runtime reads when the test program starts, also by hand. ASAN_OPTIONS and LSAN_OPTIONS in the environment still
// hold over these.

// The leak check of GCC 12 guesses where a thread's local memory begins, and crashes if that memory happens to lie 16 bytes into a page,
// which depends on the program's path. With this option the check does not guess.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// The software renderer keeps some of its pointers at odd places, where the leak check looks only with this option.
extern "C" const char* __lsan_default_options() { return "use_unaligned=1"; }
