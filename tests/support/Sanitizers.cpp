// The address sanitizer misreads thread-local memory of libraries that are opened late, such as graphics drivers: its
// leak check then crashes by chance.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
